#include "driver/render/templates/operators.h"

#include <algorithm>

namespace thermdrv {
namespace {

int32_t Calculate(Operation infix, int32_t a, int32_t b) {
  using enum Operation;
  switch (infix) {
    case Add:
      return a + b;
    case Subtract:
      return a - b;
    case Multiply:
      return a * b;
    case Divide:
      return Quotient(a, b);
    case Remainder:
      return b == 0 || b == -1 ? 0 : a % b;
    case Or:
      return a || b;
    case And:
      return a && b;
    case BitOr:
      return a | b;
    case BitAnd:
      return a & b;
    case BitXor:
      return a ^ b;
    case Equal:
      return a == b;
    case NotEqual:
      return a != b;
    case Less:
      return a < b;
    case LessOrEqual:
      return a <= b;
    case Greater:
      return a > b;
    default:
      return a >= b;
  }
}

// Compares texts by their bytes as signed values, so that bytes from 0x80 on come first.
int CompareTemplateStrings(std::string_view a, std::string_view b) {
  const auto [inA, inB] = std::ranges::mismatch(a, b);
  if (inA == a.end() || inB == b.end()) return (inA != a.end()) - (inB != b.end());
  return static_cast<int8_t>(*inA) < static_cast<int8_t>(*inB) ? -1 : 1;
}

void Pad(TemplateValue& value, int32_t width) {
  if (width < 0 || width >= static_cast<int32_t>(kLongestTemplateValue))
    throw TemplateFailure{TemplateError::Width};
  if (value.Kind == ValueKind::Number)
    value = FormatDecimalPadded(value.Number, width);
  else
    value.Bytes.resize(width, ' ');
}

void Repeat(std::string& bytes, int32_t count) {
  if (count < 0 || bytes.empty()) return;
  if (bytes.size() * count >= kLongestTemplateValue) throw TemplateFailure{TemplateError::Syntax};
  const std::string once = std::exchange(bytes, {});
  for (; count > 0; --count) bytes += once;
}

void Concatenate(std::string& left, std::string_view right) {
  RequireFit(left.size() + right.size() + 1);
  left += right;
}

void ApplyToStrings(Operation infix, TemplateValue& left, TemplateValue& right) {
  const ValueKind result = ResultKind(infix, left.Kind, right.Kind);
  if (result == ValueKind::None) throw TemplateFailure{TemplateError::Syntax};
  if (result == ValueKind::Number)
    left = Calculate(infix, CompareTemplateStrings(left.AsText(), right.AsText()), 0);
  else if (infix == Operation::Pad)
    Pad(left, right.Number);
  else if (infix == Operation::Multiply)
    Repeat(left.Bytes, right.Number);
  else
    Concatenate(left.AsText(), right.AsText());
}

}  // namespace

void ApplyBinaryOperator(Operation infix, TemplateValue& left, TemplateValue& right) {
  const bool numbers = left.Kind == ValueKind::Number && right.Kind == ValueKind::Number;
  if (numbers && infix != Operation::Pad && infix != Operation::Join)
    left.Number = Calculate(infix, left.Number, right.Number);
  else
    ApplyToStrings(infix, left, right);
}

}  // namespace thermdrv
