// The errors of ReaJet printers in words.
#pragma once

#include <cstdint>
#include <string>

namespace vlm {

// Returns the text of an error. `prefix` is inserted before the text of a known error. The group
// and number follow in all cases.
std::string ReaJetErrorText(int32_t group, int32_t number, const std::string& prefix);

}  // namespace vlm
