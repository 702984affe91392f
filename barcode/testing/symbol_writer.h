// Symbols made by an encoder that is not ours, for comparing whole symbols.
#pragma once

#include <string>
#include <vector>

namespace barq::testing {

// Rows of modules, "#" for dark ones. `format` as ZXing names it, `ecLevel` from 0 to 8.
std::vector<std::string> WriteWithZXing(const std::string& text, const std::string& format,
                                        int ecLevel);

}  // namespace barq::testing
