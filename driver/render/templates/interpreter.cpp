#include "driver/render/templates/interpreter.h"

#include <array>

#include "base/one_of.h"
#include "driver/modeldb/grammar/template_functions.h"
#include "driver/modeldb/grammar/template_parser.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/templates/functions/function_table.h"
#include "driver/render/templates/functions/job_queries.h"
#include "driver/render/templates/operators.h"

namespace thermdrv {
namespace {

// Returns the printer's replacement for "\e", or an empty text when it uses the ESC character
// itself.
std::string_view EscapeIntroducer(DriverPdev& pdev) {
  constexpr int32_t kFamilyWithHexFields = 516;
  if (UsesPrintableControls(pdev)) return "^";
  return pdev.Family() == kFamilyWithHexFields && IsLabelProgramMode2(pdev) ? "&%1B$" : "";
}

std::string ElementData(const DriverPdev& pdev, int slot) {
  constexpr size_t kLongestWrapped = 255;
  const bool wrapped =
      pdev.LabelProgramJob && pdev.LabelProgramMode != kExportToNamedForm &&
      !base::IsOneOf(slot, "DlGrStart"_slot, "DlGrRecall"_slot, "DlGrLine"_slot, "GrStart"_slot,
                     "GrLine"_slot, "GrLineExport"_slot, "Variable"_slot);
  const size_t longest = wrapped ? kLongestWrapped : kLongestTemplateValue - 1;
  const std::string_view data = pdev.PageData.size() <= longest ? pdev.PageData : "";
  return wrapped ? WrapPageData(pdev, data) : std::string(data);
}

class Interpreter final : public TemplateCall {
 public:
  Interpreter(DriverPdev& pdev, int slot, std::string& out, size_t limit)
      : TemplateCall(pdev, slot), FOut(out), FLimit(limit) {}

  TemplateError Run(const ParsedTemplate& parsed) {
    constexpr size_t kUsualDepth = 12;
    if (parsed.Steps.empty()) return TemplateError::None;
    FStack.reserve(kUsualDepth);
    try {
      for (const TemplateStep& step : parsed.Steps) Execute(step, parsed.Literals);
    } catch (const TemplateFailure& failure) {
      return failure.Error;
    }
    return TemplateError::None;
  }

  bool IsWriting() const override { return FBranches[FLevel] == Branch::Written; }

  std::string ExpandCustomCommand(int index, std::string_view text, size_t limit) override {
    std::string out;
    Interpreter nested(Pdev, -1, out, limit);
    nested.FOpenCommands = FOpenCommands | 1u << index;
    if (nested.FOpenCommands != FOpenCommands) nested.Run(ParseTemplate(text));
    return out;
  }

 private:
  // The state of an {if} block: still looking for a true branch, writing it, or past it.
  enum class Branch : uint8_t { Written, Sought, Passed };

  void Execute(const TemplateStep& step, const std::vector<TemplateLiteral>& literals) {
    using enum Operation;
    switch (step.Does) {
      case WriteLiteral:
        return WriteLiteralText(literals[step.Operand]);
      case WriteValue:
        return WriteTop();
      case If:
        return OpenCondition();
      case ElseIf:
        return NextBranch(PopCondition());
      case Else:
        return NextBranch(true);
      case EndIf:
        --FLevel;
        return;
      case Fail:
        throw TemplateFailure{TemplateError{step.Operand}};
      case PushNumber:
        return Push(step.Operand);
      case PushLiteral:
        return Push(Spell(literals[step.Operand]));
      case PushMalformed:
        return Push(ValueKind::None);
      case PushParam:
        return Push(Pdev.Param(step.Operand));
      case PushStringParam:
        return Push(StringParam(step.Operand));
      case RequireNumber:
        TopNumber();
        return;
      case RequireArgument:
        return CheckArgument(step.Operand, step.Argument);
      case Call:
        return CallFunction(step.Operand);
      case Choose:
        return ChooseBranch();
      case Negate:
        FStack.back().Number = -TopNumber();
        return;
      case Not:
        FStack.back().Number = !TopNumber();
        return;
      default:
        ApplyBinaryOperator(step.Does, FStack.end()[-2], FStack.back());
        return FStack.pop_back();
    }
  }

  template <typename Value>
  void Push(Value&& value) {
    FStack.emplace_back(std::forward<Value>(value));
  }

  int32_t TopNumber() const {
    if (FStack.back().Kind != ValueKind::Number) throw TemplateFailure{TemplateError::Kind};
    return FStack.back().Number;
  }

  std::string Spell(const TemplateLiteral& literal) const {
    std::string bytes = literal.Bytes;
    const std::string_view introducer = literal.Introducers.empty() ? "" : EscapeIntroducer(Pdev);
    if (introducer.empty()) return bytes;
    for (auto at = literal.Introducers.rbegin(); at != literal.Introducers.rend(); ++at)
      bytes.replace(*at, 1, introducer);
    RequireFit(bytes.size());
    return bytes;
  }

  std::string StringParam(int number) const {
    if (number == kDataParam) return ElementData(Pdev, Slot);
    return Pdev.Model->Strings[number - kStringParams.First];
  }

  void Write(std::string_view bytes) {
    if (!IsWriting()) return;
    if (FOut.size() + bytes.size() >= FLimit) throw TemplateFailure{TemplateError::TooLong};
    FOut += bytes;
  }

  void WriteLiteralText(const TemplateLiteral& literal) {
    literal.Introducers.empty() ? Write(literal.Bytes) : Write(Spell(literal));
  }

  void WriteTop() {
    if (FStack.back().Kind == ValueKind::None) throw TemplateFailure{TemplateError::Punctuation};
    Write(FStack.back().AsText());
    FStack.pop_back();
  }

  bool PopCondition() {
    const bool holds = TopNumber() != 0;
    FStack.pop_back();
    return holds;
  }

  void OpenCondition() {
    Branch branch = Branch::Passed;
    if (IsWriting())
      branch = PopCondition() ? Branch::Written : Branch::Sought;
    else
      FStack.pop_back();
    FBranches[++FLevel] = branch;
  }

  void NextBranch(bool holds) {
    Branch& branch = FBranches[FLevel];
    branch = branch != Branch::Sought ? Branch::Passed : holds ? Branch::Written : Branch::Sought;
  }

  void ChooseBranch() {
    TemplateValue& condition = FStack.end()[-3];
    condition = std::move(FStack.end()[condition.Number != 0 ? -2 : -1]);
    FStack.pop_back();
    FStack.pop_back();
  }

  void CheckArgument(int row, size_t argument) const {
    if (FitsArgument(kTemplateFunctions[row].Arguments[argument], FStack.back().Kind)) return;
    if (argument == 0 || !IgnoresFurtherArguments(Pdev, row))
      throw TemplateFailure{TemplateError::Kind};
  }

  void CallFunction(int row) {
    const size_t first = FStack.size() - kTemplateFunctions[row].Arguments.size();
    TemplateValue result = GetFunctionBody(row)(*this, FStack.data() + first);
    RequireFit(result.Bytes.size());
    while (FStack.size() > first) FStack.pop_back();
    Push(std::move(result));
  }

  std::string& FOut;
  const size_t FLimit;
  std::vector<TemplateValue> FStack;
  std::array<Branch, kDeepestCondition + 1> FBranches{Branch::Written};
  int FLevel = 0;
  uint32_t FOpenCommands = 0;  // a bit for each custom command that is currently being expanded
};

}  // namespace

TemplateError RunTemplate(DriverPdev& pdev, int slot, std::string_view text, std::string& out,
                          size_t limit) {
  Interpreter interpreter(pdev, slot, out, limit);
  if (slot >= 0 && slot < kEscapeSlotCount) return interpreter.Run(pdev.Templates.Get(slot, text));
  return interpreter.Run(ParseTemplate(text));
}

}  // namespace thermdrv
