#include "driver/modeldb/compiler/template_check.h"

#include <algorithm>

#include "driver/modeldb/compiler/source_text.h"
#include "driver/modeldb/grammar/template_functions.h"
#include "driver/modeldb/grammar/template_parser.h"

namespace thermdrv::compiler {
namespace {

// Checks the types in a template by executing its steps with the types of the values instead of the
// values.
class KindCheck {
 public:
  explicit KindCheck(std::string_view text) : FText(text) {}

  void Run() {
    for (const TemplateStep& step : ParseTemplate(FText).Steps) {
      FPosition = step.Position;
      Follow(step);
    }
    Require(FOpenConditions == 0, "an {if} without its {endif}");
  }

 private:
  void Require(bool holds, const std::string& otherwise) const {
    constexpr size_t kQuoted = 30;
    if (holds) return;
    const size_t length = std::min(FPosition, kQuoted);
    throw SourceError(otherwise + " at the end of \"" +
                      std::string(FText.substr(FPosition - length, length)) + "\"");
  }

  ValueKind Pop() {
    const ValueKind kind = FKinds.back();
    FKinds.pop_back();
    return kind;
  }

  void Follow(const TemplateStep& step) {
    using enum Operation;
    switch (step.Does) {
      case Fail:
        return Require(false, "syntax error " + std::to_string(step.Operand));
      case PushMalformed:
        return Require(false, "a malformed character code");
      case WriteLiteral:
      case Else:
        return;
      case WriteValue:
        return FKinds.pop_back();
      case If:
        ++FOpenConditions;
        [[fallthrough]];
      case ElseIf:
        return Require(Pop() == ValueKind::Number, "a condition that is no number");
      case EndIf:
        --FOpenConditions;
        return;
      case PushNumber:
      case PushParam:
        return FKinds.push_back(ValueKind::Number);
      case PushLiteral:
      case PushStringParam:
        return FKinds.push_back(ValueKind::String);
      case RequireNumber:
      case Negate:
      case Not:
        return Require(FKinds.back() == ValueKind::Number, "a text in place of a number");
      case RequireArgument:
        return FollowArgument(kTemplateFunctions[step.Operand], step.Argument);
      case Call:
        return FKinds.push_back(kTemplateFunctions[step.Operand].GivesString ? ValueKind::String
                                                                             : ValueKind::Number);
      case Choose:
        return FollowChoice();
      default:
        return FollowInfix(step.Does);
    }
  }

  void FollowArgument(const TemplateFunction& function, size_t argument) {
    Require(FitsArgument(function.Arguments[argument], Pop()),
            "an argument that " + std::string(function.Name) + " does not take");
  }

  // The driver allows a string in one branch and a number in the other, but this check could not go
  // on from there.
  void FollowChoice() {
    const ValueKind kind = Pop();
    Require(Pop() == kind, "a choice between a number and a text");
    FKinds.back() = kind;
  }

  void FollowInfix(Operation infix) {
    const ValueKind right = Pop();
    FKinds.back() = ResultKind(infix, FKinds.back(), right);
    Require(FKinds.back() != ValueKind::None, "operands that the operator does not take");
  }

  const std::string_view FText;
  size_t FPosition = 0;
  std::vector<ValueKind> FKinds;
  int FOpenConditions = 0;
};

}  // namespace

void CheckTemplate(std::string_view text) {
  KindCheck(text).Run();
}

}  // namespace thermdrv::compiler
