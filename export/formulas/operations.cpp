#include "export/formulas/operations.h"

#include "base/number_text.h"
#include "base/one_of.h"
#include "common/text/text_utils.h"
#include "export/fields/references.h"
#include "export/formulas/formula_field.h"
#include "model/document/operations/built_in_operations.h"
#include "model/document/values/value_text.h"
#include "model/document/widgets/counter.h"

namespace orv {

using enum TzelDataBehavior;
using enum TzelOperationType;

namespace {

// The comparisons of an if/else step. The values for their results start at the fourth operand.
enum TComparison { kEqual, kLess, kLessOrEqual, kGreater, kGreaterOrEqual };
constexpr int kFirstBranch = 3;

struct TStep {
  TFieldChain& Chain;
  TzelFormulaConstructionItem& Item;
  const char* Function;
  TSuffix FirstSuffix;  // the suffix for field names before the operands used some
  std::vector<TOperand> Operands;

  const TOperand& operator[](size_t index) const { return Operands[index]; }
  TzelDataBehavior BehaviorOf(size_t index) const {
    return Operands[index].Item->GetDataLink()->GetDataBehavior();
  }
  QString InnerName() const { return Chain.Suffix().Name(Chain.ResultName()); }
  // Writes the command that declares the printer's file with the operand's name.
  void DeclareFile(const char* command, size_t index) const {
    if (!Chain.Helper.CompleteQDef()) return;
    Chain.Helper.Builder().DeclareAt(
        TMark::AfterJobStartPosition,
        command + TzelUtils::RemoveSpaces(Operands[index].Item->AsString()));
  }
};

// Returns a part of a field. The arguments are its name, the first character counted from 1, and
// optionally the length.
QString Substring(const QStringList& arguments) {
  return Bracketed(arguments.join(u','));
}

bool IsOrder(int comparison) {
  return comparison > kEqual && comparison <= kGreaterOrEqual;
}

// Whether an operand of an IfElse is one of the two values that can be its result. With only four
// operands, the left value of the comparison is also the result when it fails.
bool IsBranch(const TzelOperandItem& operand) {
  return operand.Index() >= kFirstBranch ||
         (operand.Index() == 0 && operand.Collection().Count() == kFirstBranch + 1);
}

// Returns whether the step's result is used for calculating instead of being shown. For the last
// step, the answer is `atEnd`.
bool IsCalculatedWith(const TzelFormulaConstructionItem& step, bool atEnd) {
  for (TzelFormulaConstructionItem& next :
       step.Construction().All() | std::views::drop(step.Index() + 1)) {
    if (!next.Active() || !next.Operation() || IsWriteOperation(next)) continue;
    const int place = next.PrevArgPosition();
    switch (next.Operation()->GetOperationType()) {
      case optAddition:
      case optSubtraction:
      case optDivision:
      case optMultiplication:
      case optModulo:
      case optRound:
      case optMask:
        return true;
      case optTrim:
      case optTrimLeft:
      case optTrimRight:
        continue;
      case optIfElse:
        if (place == 0 || place == 2) return IsOrder(next.Operands().GetItem(1).AsInteger());
        continue;
      default:
        return false;
    }
  }
  return atEnd;
}

// Defines a field with the formula's result as a number that the printer can read. Returns the
// field's name.
QString CopyAsNumber(TFieldChain& chain, TzelFormula& source) {
  TFieldChain copy(chain.Helper, source, chain.Suffix().Take(chain.Name), true);
  TranslateSteps(copy);
  for (const auto& [name, content] : copy.Fields()) chain.Add(name, content);
  return copy.Name;
}

// Replaces a value that the computer knows by the number that it stands for on the screen.
TOperand AsNumber(const TStep& step, TOperand operand) {
  constexpr int kMostDigits = 15;
  TQLHelper& helper = step.Chain.Helper;
  const TzelDatalink& link = *operand.Item->GetDataLink();
  // The fields of a stored label are filled in later, so their values are unknown.
  if (!operand.IsConst &&
      (operand.IsPrevious || helper.IsStored() || helper.Origins.ChangesOnPrinter(link))) {
    auto* const formula = dynamic_cast<TzelFormula*>(link.Variable());
    if (!formula || !ShowsDecimalCommas(*formula)) return operand;
    return {operand.Item, CopyAsNumber(step.Chain, *formula)};
  }
  const QString text = operand.IsConst ? operand.Text : operand.Item->AsString();
  const std::optional<double> number = RealOf(text);
  const bool isDivisor =
      step.Item.Operation()->GetOperationType() == optDivision && operand.Item->Index() > 0;
  const bool hasDigits = std::ranges::any_of(text, std::mem_fn(&QChar::isDigit));
  // CheckNumbers throws for a divisor of 0, and for an ambiguous number such as "1,299".
  if (isDivisor ? number.value_or(0) == 0 : !number && hasDigits)
    TQLFormulaField::CheckNumbers(helper, step.Chain.Formula);
  if (!operand.IsConst && !text.contains(u',')) return operand;
  if (number)
    return {operand.Item, QString::fromStdString(base::FormatReal(*number, kMostDigits)), true};
  return {operand.Item, WithDecimalPoint(text), true};
}

QString NumberText(const TStep& step, const TOperand& operand) {
  return AsNumber(step, operand).Text;
}

// Returns the operand as the argument of a function. In a constant, a comma or bracket would end
// the argument or the function.
QString ArgumentText(const TStep& step, const TOperand& operand) {
  const bool isPlain = std::ranges::none_of(
      QStringView(u",[]"), [&](QChar sign) { return operand.Text.contains(sign); });
  return isPlain ? operand.Text : step.Chain.FieldOf(operand, step.InnerName());
}

void Arithmetic(const TStep& step) {
  QStringList numbers;
  for (const TOperand& operand : step.Operands) numbers += NumberText(step, operand);
  step.Chain.EndStep(FunctionCall(step.Function, numbers));
}

void Function(const TStep& step) {
  step.Chain.EndStep(FunctionCall(step.Function, {ArgumentText(step, step[0])}));
}

void NewerFunction(const TStep& step) {
  TQLHelper& helper = step.Chain.Helper;
  if (!helper.HasFullLanguage())
    helper.ReportUnsupportedOperation(step.Item.Operation()->GetName(), step.Chain.Formula.Name());
  Function(step);
}

void Round(const TStep& step) {
  constexpr int kMostDigits = 18;
  TFieldChain& chain = step.Chain;
  const bool isStandalone = chain.Helper.Qty.OutputMode != TzelOutputMode::Print;
  if (step.BehaviorOf(1) == zeldbSQLDatabase ||
      (isStandalone && !base::IsOneOf(step.BehaviorOf(1), zeldbNone, zeldbOLEDatabase))) {
    chain.Helper.AddMessage(
        N_("Warning: dynamic link for '%s' parameter is not supported in this use case"),
        chain.Formula.Name());
  }
  const int digits = std::clamp(step[1].Item->AsInteger(), -kMostDigits, kMostDigits);
  const QString power = u'1' + QString(std::abs(digits), u'0');
  const QString value = NumberText(step, step[0]);
  const QString scaled = chain.Add(
      step.InnerName(), FunctionCall(digits > 0 ? "/" : "*", {value, power}) + "[D:10,0][R:m]");
  chain.EndStep(FunctionCall(digits > 0 ? "*" : "/", {scaled, power}) +
                (digits < 0 ? QString::asprintf("[D:10,%d][R:m]", -digits) : "[D:10,0]"));
}

void Concat(const TStep& step) {
  QString content;
  // Successive constants are checked together, because each could contain one half of a function
  // call.
  QString constants;
  bool isFromOutside = false;
  const auto flush = [&] {
    content += std::exchange(isFromOutside, false) ? Disarmed(constants) : constants;
    constants.clear();
  };
  for (const TOperand& operand : step.Operands) {
    if (operand.IsConst) {
      const TSet<TOrigin> origins = step.Chain.Helper.Origins.Of(*operand.Item->GetDataLink());
      if (origins.Contains(TOrigin::Link)) constants = BeforeField(constants);
      constants += step.Chain.ConstantText(operand);
      isFromOutside |= origins.Contains(TOrigin::Outside);
    } else {
      flush();
      content = BeforeField(content) + operand.InText();
    }
  }
  flush();
  step.Chain.EndStep(content);
}

void Left(const TStep& step) {
  step.Chain.EndStep(Substring({step.Chain.FieldOf(step[0], step.InnerName()), "1", step[1].Text}));
}

void Right(const TStep& step) {
  TFieldChain& chain = step.Chain;
  const QString result = chain.ResultName();
  TSuffix suffix = chain.Suffix();
  const QString text = step[0].IsConst ? chain.FieldOf(step[0], suffix.Take(result)) : step[0].Text;
  const QString length = chain.Add(suffix.Take(result), FunctionCall("LEN", {text}));
  const QString first =
      chain.Add(suffix.Take(result), FunctionCall("-", {length, step[1].Text, "-1"}));
  chain.EndStep(Substring({text, first}));
}

void Mid(const TStep& step) {
  TFieldChain& chain = step.Chain;
  const QString text = chain.FieldOf(step[0], chain.Helper.FormedName(chain.ResultName() + u'A'));
  QString content;
  for (size_t start = 1, length = 2; length < step.Operands.size(); start += 2, length += 2) {
    content += Substring({text, step[start].Text, step[length].Text});
    if (!chain.Helper.HasFullLanguage() && step.BehaviorOf(length) != zeldbSQLDatabase &&
        step[length].Item->AsInteger() == -1) {
      chain.Helper.AddMessage(
          N_("Parameter value '%s' in formula '%s' not supported for this CPU for object '%s'"),
          QString::number(-1), QStringLiteral("Mid"), chain.Formula.Name());
    }
  }
  chain.EndStep(content);
}

void Mask(const TStep& step) {
  const QString fill =
      SafeValue(step.Chain.Helper, *step[1].Item->GetDataLink(), step[1].Item->AsString());
  const TOperand value = AsNumber(step, step[0]);
  step.Chain.EndStep(NumberFormat(step.Chain.FieldOf(value, step.InnerName()), fill,
                                  step[2].Item->AsInteger(), step[3].Item->AsInteger()));
}

void Split(const TStep& step) {
  TFieldChain& chain = step.Chain;
  const QString text =
      step[0].IsConst ? chain.FieldOf(step[0], chain.Suffix().Take(chain.Name)) : step[0].Text;
  chain.EndStep(FunctionCall("SPLIT", {text, step[1].Text}));
}

// The printer has no branches. So each value is cut to its length multiplied by its condition,
// which is 0 or 1.
void IfElse(const TStep& step) {
  TFieldChain& chain = step.Chain;
  const QString stem = step.FirstSuffix.Name(chain.Name);
  int digit = 0;
  const auto add = [&](const QString& content) {
    return chain.Add(stem + QString::number(digit++), content);
  };
  // In the printer, counters have leading zeros and results have decimals. So equal numbers can
  // have different texts.
  const auto isCounter = [](const TOperand& operand) {
    const auto* const counter =
        dynamic_cast<const TzelCounter*>(operand.Item->GetDataLink()->Variable());
    return !operand.IsConst && counter && counter->KindOfCounter() == TzelNumberBase::zelnbDecimal;
  };
  const auto isNumber = [&](const TOperand& operand, const TOperand& other) {
    if (operand.IsConst) return base::ParseReal(operand.Text.toStdString()).has_value();
    return isCounter(operand) || IsNumberType(operand.Item->Value().metaType()) ||
           (isCounter(other) && RealOf(operand.Item->AsString()));
  };

  const int comparison = step[1].Item->AsInteger();
  QStringList sides{step[0].Text, step[2].Text};
  const char* function = "=";
  if (IsOrder(comparison) || (isNumber(step[0], step[2]) && isNumber(step[2], step[0]))) {
    if (IsOrder(comparison)) function = comparison < kGreater ? "<" : ">";
    sides = {NumberText(step, step[0]), NumberText(step, step[2])};
  } else {
    function = "==";
    if (step[0].IsConst) sides[0] = add(chain.ConstantText(step[0]));
    if (step[2].IsConst) sides[1] = add(chain.ConstantText(step[2]));
  }
  QString holds = add(FunctionCall(function, sides));
  if (base::IsOneOf(comparison, kLessOrEqual, kGreaterOrEqual)) {
    const QString isEqual = add(FunctionCall("=", sides));
    holds = add(FunctionCall("|", {holds, isEqual}));
  }
  const QString fails = add(FunctionCall("=", {"0", holds}));

  const bool isNumeric = IsCalculatedWith(step.Item, chain.IsNumber);
  const auto branch = [&](TOperand operand, const QString& condition) {
    if (isNumeric) operand = AsNumber(step, operand);
    const QString value = add(operand.IsConst ? chain.ConstantText(operand) : operand.InText());
    const QString length = add(FunctionCall("LEN", {value}));
    return Substring({value, "1", add(FunctionCall("*", {condition, length}) + "[D:0,0]")});
  };
  const QString whenTrue = branch(step[kFirstBranch], holds);
  chain.EndStep(whenTrue + branch(step[step.Operands.size() > 4 ? 4 : 0], fails));
}

void Read(const TStep& step) {
  QString content;
  if (!step[0].IsConst) content = step[0].IsPrevious ? step[0].InText() : step[0].Text;
  QString function = step.Function;
  if (step[1].Item->AsInteger() != 1) {
    function +=
        u',' + SafeValue(step.Chain.Helper, *step[1].Item->GetDataLink(), step[1].Item->AsString());
  }
  step.Chain.EndStep(content + Bracketed(function));
}

void ReadTMP(const TStep& step) {
  step.DeclareFile("E TMP;", 2);
  Read(step);
}

void Store(const TStep& step, const QString& value) {
  const QString content = value + Bracketed(step.Function);
  step.Chain.HasResult() ? step.Chain.ContinueResult(content) : step.Chain.EndStep(content);
}

void WriteTMP(const TStep& step) {
  Store(step, {});
}

void WriteUSER(const TStep& step) {
  TFieldChain& chain = step.Chain;
  Store(step, chain.HasResult() ? QString()
                                : SafeValue(chain.Helper, chain.Formula, step.Item.GetAsString()));
}

void WriteLOG(const TStep& step) {
  step.DeclareFile("E LOG;", 1);
  const int index = step.Item.Index();
  const bool previousIsInline =
      index > 0 && IsWriteOperation(step.Item.Construction().GetItem(index - 1));
  // The previous result is already in the field that this step continues.
  Store(step, previousIsInline || step[0].IsPrevious ? QString() : step[0].InText());
}

struct TTranslator {
  TzelOperationType Type;
  int LeastOperands;
  int MostOperands;
  void (*Translate)(const TStep&);
  const char* Function = "";
};

constexpr int kAny = std::numeric_limits<int>::max();

constexpr TTranslator kTranslators[] = {{optAddition, 0, kAny, Arithmetic, "+"},
                                        {optSubtraction, 0, kAny, Arithmetic, "-"},
                                        {optDivision, 2, 2, Arithmetic, "/"},
                                        {optMultiplication, 0, kAny, Arithmetic, "*"},
                                        {optModulo, 2, 2, Arithmetic, "%"},
                                        {optRound, 2, 2, Round},
                                        {optHex, 1, 1, NewerFunction, "HEX"},
                                        {optConcat, 0, kAny, Concat},
                                        {optLeft, 2, 2, Left},
                                        {optRight, 2, 2, Right},
                                        {optMid, 3, kAny, Mid},
                                        {optLower, 1, 1, Function, "LOWER"},
                                        {optUpper, 1, 1, Function, "UPPER"},
                                        {optTrim, 1, 1, Function, "TRIM"},
                                        {optTrimLeft, 1, 1, Function, "LTRIM"},
                                        {optTrimRight, 1, 1, Function, "RTRIM"},
                                        {optMask, 4, 4, Mask},
                                        {optModulo10, 1, 1, Function, "MOD10"},
                                        {optModulo11, 1, 1, Function, "MOD11"},
                                        {optModulo16, 1, 1, Function, "MOD16"},
                                        {optModulo36, 1, 1, Function, "MOD36"},
                                        {optModulo43, 1, 1, Function, "MOD43"},
                                        {optIfElse, 4, 5, IfElse},
                                        {optSplit, 2, 2, Split},
                                        {optLen, 1, 1, NewerFunction, "LEN"},
                                        {optReadTMP, 3, 3, ReadTMP, "RTMP"},
                                        {optWriteTMP, 1, 1, WriteTMP, "WTMP"},
                                        {optReadUSER, 2, 2, Read, "RUSER"},
                                        {optWriteUSER, 1, 1, WriteUSER, "WUSER"},
                                        {optWriteLOG, 2, 2, WriteLOG, "WLOG"}};

// Returns null for operations without an entry, and for those of plug-ins, whose type number has no
// meaning here.
const TTranslator* TranslatorOf(const TzelOperation& operation) {
  const TzelOperationType type = operation.GetOperationType();
  const auto* const found = std::ranges::find(kTranslators, type, &TTranslator::Type);
  const bool isKnown =
      found != std::end(kTranslators) && &operation.Class() == &BuiltInOperation(type);
  return isKnown ? found : nullptr;
}

bool ShowsDecimalCommas(TzelFormula& formula, TSeenFormulas& seen) {
  const auto isShown = [&](TzelOperandItem* operand) {
    const TzelFormulaConstructionItem& step = operand->GetFormulaItem();
    if (!step.Active() || !step.Operation() || !IsBranch(*operand) ||
        operand->Index() == step.PrevArgPosition() ||
        step.Operation()->GetOperationType() != optIfElse || !IsCalculatedWith(step, true))
      return false;
    auto* const source = dynamic_cast<TzelFormula*>(operand->GetDataLink()->Variable());
    return source ? ShowsDecimalCommas(*source, seen) : operand->AsString().contains(u',');
  };
  return seen.insert(&formula).second && !FindUntranslatable(formula) &&
         std::ranges::any_of(formula.GetOperandDatalinkEnum(), isShown);
}

bool CanHaveDecimals(TzelFormula& formula, TSeenFormulas& seen) {
  if (!seen.insert(&formula).second) return false;
  const auto isFraction = [](const TzelOperandItem& operand) {
    const std::optional<double> number = RealOf(operand.Value());
    return number && *number != std::trunc(*number);
  };
  const auto givesDecimals = [&](TzelFormulaConstructionItem& step) {
    const auto operands = step.Operands().All();
    switch (step.Operation()->GetOperationType()) {
      case optDivision:
        return true;
      case optRound:
        return operands.size() > 1 && operands[1].AsInteger() < 0;
      case optMask:
        return operands.size() > 3 && operands[3].AsInteger() > 0;
      case optAddition:
      case optSubtraction:
      case optMultiplication:
        return std::ranges::any_of(operands, isFraction);
      case optIfElse:
        return IsCalculatedWith(step, false) && std::ranges::any_of(operands, isFraction);
      default:
        return false;
    }
  };
  return std::ranges::any_of(formula.GetFormulaConstruction().All(), [&](auto& step) {
    if (!step.Active() || !step.Operation()) return false;
    return givesDecimals(step) || std::ranges::any_of(step.Operands().All(), [&](auto& operand) {
             auto* const source = dynamic_cast<TzelFormula*>(operand.GetDataLink()->Variable());
             return source && CanHaveDecimals(*source, seen);
           });
  });
}

}  // namespace

const TzelOperation* FindUntranslatable(TzelFormula& formula) {
  for (const TzelFormulaConstructionItem& step : formula.GetFormulaConstruction().All())
    if (step.Active() && step.Operation() && !TranslatorOf(*step.Operation()))
      return step.Operation();
  return nullptr;
}

bool TakesText(const TzelOperandItem& operand) {
  const TzelFormulaConstructionItem& step = operand.GetFormulaItem();
  if (!step.Active() || !step.Operation()) return false;
  switch (step.Operation()->GetOperationType()) {
    case optAddition:
    case optSubtraction:
    case optDivision:
    case optMultiplication:
    case optModulo:
    case optRound:
    case optMask:
      return false;
    case optLeft:
    case optRight:
    case optMid:
    case optSplit:
      return operand.Index() == 0;
    case optIfElse:
      return IsBranch(operand);
    default:
      return true;
  }
}

bool ShowsDecimalCommas(TzelFormula& formula) {
  TSeenFormulas seen;
  return ShowsDecimalCommas(formula, seen);
}

bool CanHaveDecimals(TzelFormula& formula) {
  TSeenFormulas seen;
  return CanHaveDecimals(formula, seen);
}

void TranslateSteps(TFieldChain& chain) {
  for (TzelFormulaConstructionItem& step : chain.Formula.GetFormulaConstruction().All()) {
    if (!step.Active() || !step.Operation()) continue;
    const TTranslator* const translator = TranslatorOf(*step.Operation());
    const int count = step.Operands().Count();
    if (count < translator->LeastOperands || count > translator->MostOperands) continue;
    translator->Translate(
        TStep{chain, step, translator->Function, chain.Suffix(), chain.BeginStep(step)});
  }
}

}  // namespace orv
