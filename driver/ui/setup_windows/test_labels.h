// Fixed labels that show whether a printer prints.
#pragma once

#include <string>

namespace thermui {

// In the framed ESC language.
std::string FramedTestLabel(bool hasWideHead, bool isLongModel);

// In the line language: with its commands written out, and with their short forms.
std::string ShippingTestLabel();
std::string ShortFormTestLabel();

}  // namespace thermui
