// The check digits that the driver adds when a barcode font asks for it.
#pragma once

#include <string>
#include <string_view>

namespace thermdrv {

// Data that is not valid for the type, and that of a type without a rule, stays as it is. The check
// digit of a symbol with an add-on goes in front of the add-on.
void AddCheckDigit(int type, std::string& data);

// The ten digits of UPC-A that the six of UPC-E stand for.
std::string ExpandUpcE(std::string_view six);

}  // namespace thermdrv
