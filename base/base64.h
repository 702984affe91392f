// Bytes as text in the standard base64 alphabet, padded with '='.
#pragma once

#include <string>
#include <string_view>

namespace base {

std::string Base64Encode(std::string_view bytes);

}  // namespace base
