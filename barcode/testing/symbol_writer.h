// Makes symbols with an encoder that is not ours, to compare whole symbols.
#pragma once

#include <string>
#include <vector>

namespace barq::testing {

// The rows of modules, "#" for dark ones. `format` is a name of ZXing's, `ecLevel` is 0 to 8.
std::vector<std::string> WriteWithZXing(const std::string& text, const std::string& format,
                                        int ecLevel);

}  // namespace barq::testing
