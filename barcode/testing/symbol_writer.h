// Creates symbols with an independent encoder, to compare whole symbols.
#pragma once

#include <string>
#include <vector>

namespace barq::testing {

// Returns the rows of modules, "#" for dark ones. `format` is ZXing's name, `ecLevel` is 0 to 8.
std::vector<std::string> WriteWithZXing(const std::string& text, const std::string& format,
                                        int ecLevel);

}  // namespace barq::testing
