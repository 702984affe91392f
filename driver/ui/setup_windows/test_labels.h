// Ready-made labels for a test print.
#pragma once

#include <string>

namespace thermui {

// A test label for printers that take framed ESC commands.
std::string FramedTestLabel(bool hasWideHead, bool isLongModel);

// Test labels for printers that take commands as lines of text, in long and in short form.
std::string ShippingTestLabel();
std::string ShortFormTestLabel();

}  // namespace thermui
