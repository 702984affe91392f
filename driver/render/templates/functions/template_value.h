// What the expressions of a command template work with: a number, or a string of any bytes.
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

  // A number becomes its decimal text, and stays a string.
  std::string& AsText() {
    if (Kind == ValueKind::Number) *this = FormatDecimalPadded(Number);
    return Bytes;
  }
  int32_t AsNumber() const { return Kind == ValueKind::Number ? Number : ParseDecimal(Bytes); }

  ValueKind Kind;
  int32_t Number = 0;
  std::string Bytes;
};

// Fails the template for a string of this size. Any negative count is too large.
inline void RequireFit(size_t size) {
  if (size > kLongestTemplateValue) throw TemplateFailure{TemplateError::TooLong};
}

// Never traps: 0 for a divisor of 0, and the smallest number divided by -1 wraps around.
inline int32_t Quotient(int32_t dividend, int32_t divisor) {
  return divisor == 0 ? 0 : divisor == -1 ? -dividend : dividend / divisor;
}

}  // namespace thermdrv
