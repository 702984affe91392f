// Texts with variables for printers that take a clock's picture in the middle of the data. In a
// barcode such data also holds the printer's switches between the sets of Code 128: '>' and a
// letter.
#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "driver/render/escaping/byte_text.h"
#include "driver/render/state/variables.h"

namespace thermdrv {

// A reference in an element's data is this and the variable's number.
inline constexpr std::string_view kVariableRefPrefix = "\033\033#003";
inline constexpr size_t kVariableNumberDigits = 3;

// Begins data that holds a clock's picture.
inline constexpr std::string_view kClockCommand = "\033WA";

inline bool StartsWithDigits(std::string_view text, size_t count) {
  return text.size() >= count && std::ranges::all_of(text.substr(0, count), IsDigit);
}

struct ClockExpressionOptions {
  bool Escaped = false;  // the references have passed the escaping of data
  bool InBarcode = false;
};

// `find` gives the variable with a number, or null.
std::string BuildClockExpression(std::string_view text, ClockExpressionOptions options,
                                 const std::function<const Variable*(int32_t)>& find);

// Turns such an expression of a barcode into the one for its line of text.
std::string WithoutSetSwitches(std::string_view expression);

}  // namespace thermdrv
