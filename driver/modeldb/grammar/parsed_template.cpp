#include "driver/modeldb/grammar/parsed_template.h"

namespace thermdrv {

ValueKind ResultKind(Operation infix, ValueKind left, ValueKind right) {
  using enum ValueKind;
  if (left == None || right == None) return None;
  const bool numbers = left == Number && right == Number;
  switch (infix) {
    case Operation::Equal:
    case Operation::NotEqual:
    case Operation::Less:
    case Operation::LessOrEqual:
    case Operation::Greater:
    case Operation::GreaterOrEqual:
      return Number;
    case Operation::Add:
      return numbers ? Number : String;
    case Operation::Join:
      return numbers ? None : String;
    case Operation::Multiply:
      return right == Number ? left : None;
    case Operation::Pad:
      return right == Number ? String : None;
    default:
      return numbers ? Number : None;
  }
}

}  // namespace thermdrv
