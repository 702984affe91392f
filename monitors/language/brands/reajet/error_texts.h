// The errors of ReaJet printers in words.
#pragma once

#include <cstdint>
#include <string>

namespace vlm {

// `prefix` stands before the text of a known error. Group and number always follow.
std::string ReaJetErrorText(int32_t group, int32_t number, const std::string& prefix);

}  // namespace vlm
