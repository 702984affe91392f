// A value in an expression of a command template: a number or a string of any bytes.
#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "driver/modeldb/grammar/parsed_template.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {

struct TemplateValue {
  explicit TemplateValue(ValueKind kind) : Kind(kind) {}
  TemplateValue(int32_t number) : Kind(ValueKind::Number), Number(number) {}
  TemplateValue(std::string bytes) : Kind(ValueKind::String), Bytes(std::move(bytes)) {}

  // Converts the value to a string in place; a number becomes its decimal digits.
  std::string& AsText() {
    if (Kind == ValueKind::Number) *this = FormatDecimalPadded(Number);
    return Bytes;
  }
  int32_t AsNumber() const { return Kind == ValueKind::Number ? Number : ParseDecimal(Bytes); }

  ValueKind Kind;
  int32_t Number = 0;
  std::string Bytes;
};

// Throws TemplateFailure if a string of this size is too long. This includes a negative count,
// because it is converted to a huge size.
inline void RequireFit(size_t size) {
  if (size > kLongestTemplateValue) throw TemplateFailure{TemplateError::TooLong};
}

// Division without undefined behaviour: the result of dividing by 0 is 0, and INT32_MIN / -1 wraps
// around.
inline int32_t Quotient(int32_t dividend, int32_t divisor) {
  return divisor == 0 ? 0 : divisor == -1 ? -dividend : dividend / divisor;
}

}  // namespace thermdrv
