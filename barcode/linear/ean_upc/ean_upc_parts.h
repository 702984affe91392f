// The components of EAN and UPC symbols.
#pragma once

#include <string>
#include <string_view>

#include "barcode/linear/linear_symbol.h"

namespace barq::ean {

inline constexpr uint32_t kNormalGuard = 111;
inline constexpr uint32_t kCentreGuard = 11111;
inline constexpr uint32_t kUpcEEndGuard = 111111;
inline constexpr uint32_t kAddOnStart = 112;
inline constexpr uint32_t kDelineator = 11;

// The data in a field of digits: filled up with zeros on the left, cut on the right.
std::u16string InPlaces(std::u16string_view data, size_t places);

// Returns the modulo-10 check digit with which EAN and UPC numbers end. Characters other than
// digits count as 0.
char16_t CheckDigit(std::u16string_view digits);

// Writes a digit of set "A" or "B" into the symbol and the text. Set C is set A after a space.
void PutDigit(LinearSymbol& symbol, char16_t digit, char set = 'A');
void PutDigits(LinearSymbol& symbol, std::u16string_view digits, std::string_view sets);

// Writes the bars of a digit into the symbol alone, not into the text.
void PutBars(LinearSymbol& symbol, int value, char set = 'A', bool guardBars = false);

// Writes the first or the last digit of a UPC number into the text, below the line when `extended`.
int PutOuterText(LinearSymbol& symbol, char16_t digit, bool extended);

}  // namespace barq::ean
