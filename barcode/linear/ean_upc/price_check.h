// The check digit that in-store numbers carry before their price or weight.
#pragma once

#include <string_view>

namespace barq::ean {

// The check digit of a price of four digits (UPC-A) or five (EAN-13).
char16_t PriceCheckDigit(std::u16string_view price);

}  // namespace barq::ean
