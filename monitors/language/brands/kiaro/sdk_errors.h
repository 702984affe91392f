// The names of the result codes of the Kiaro vendor's library.
#pragma once

#include <cstdint>
#include <string>

namespace vlm {

std::string SdkErrorText(uint32_t code);

}  // namespace vlm
