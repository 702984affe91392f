// Computes the check digits that the driver adds if a barcode font is set up so.
#pragma once

#include <string>
#include <string_view>

namespace thermdrv {

// Adds the check digit to the data, before the add-on if there is one. Does nothing when the data
// is invalid for the barcode type or the type has no check digit rule.
void AddCheckDigit(int type, std::string& data);

// Expands the six digits of a UPC-E code to the ten digits of UPC-A.
std::string ExpandUpcE(std::string_view six);

}  // namespace thermdrv
