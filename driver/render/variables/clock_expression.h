// Builds texts with variables for printers that accept a date or time picture in the middle of the
// data. In a barcode, such data also contains the printer's switches between the Code 128 sets: '>'
// and a letter.
#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "base/ascii.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/state/variables.h"

namespace thermdrv {

// A reference to a variable in an element's data is this prefix and the variable's number.
inline constexpr std::string_view kVariableRefPrefix = "\033\033#003";
inline constexpr size_t kVariableNumberDigits = 3;

// The start of data that contains a date or time picture.
inline constexpr std::string_view kClockCommand = "\033WA";

inline bool StartsWithDigits(std::string_view text, size_t count) {
  return text.size() >= count && std::ranges::all_of(text.substr(0, count), base::IsDigit);
}

struct ClockExpressionOptions {
  bool Escaped = false;  // the references were changed by the escaping of data
  bool InBarcode = false;
};

// Replaces the references in a text. `find` returns the variable with a number, or null.
std::string BuildClockExpression(std::string_view text, ClockExpressionOptions options,
                                 const std::function<const Variable*(int32_t)>& find);

// Converts a barcode's expression to the one for its human-readable line.
std::string WithoutSetSwitches(std::string_view expression);

}  // namespace thermdrv
