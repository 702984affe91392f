#include "packages/aux/script_merge/vbscript/reference.h"

namespace orv::vbs {
namespace {

using enum TSymbol::TKind;
using TValues = QVarLengthArray<TValue, 4>;

TValues EvaluateAll(const TExpressions& expressions, TFrame& frame) {
  TValues values;
  for (const TExpression& expression : expressions) values.append(expression.Evaluate(frame));
  return values;
}

bool IsVariable(const TSymbol* symbol) {
  return symbol && (symbol->Kind == Local || symbol->Kind == Global);
}

// A variable or an array element that can be assigned. The indices are evaluated only once.
struct TTarget {
  static std::optional<TTarget> Of(const TReference& reference, TFrame& frame) {
    const auto isIndex = [](const auto& step) { return step.Member.isEmpty(); };
    if (!IsVariable(reference.Root) || reference.Root->IsReadOnly ||
        (reference.Root->Procedure && !reference.Steps.empty()) ||
        !std::ranges::all_of(reference.Steps, isIndex))
      return {};
    TTarget target{&frame.Variable(*reference.Root)};
    for (const auto& step : reference.Steps)
      target.Indices.push_back(EvaluateAll(step.Arguments, frame));
    return target;
  }

  TValue Read() const {
    const TValue* value = Variable;
    for (const TValues& index : Indices)
      value = &ToArray(*value).Items[ToArray(*value).IndexOf(index)];
    return *value;
  }

  void Write(TValue item) const {
    TValue* value = Variable;
    int levels = static_cast<int>(Indices.size());
    for (const TValues& index : Indices) {
      const size_t place = ToArray(*value).IndexOf(index);
      TArrayPtr& array = std::get<TArrayPtr>(*value);
      if (array.use_count() > 1) array = std::make_shared<TArray>(*array);
      array->MakeRoomFor(item, levels--);
      value = &array->Items[place];
    }
    *value = std::move(item);
  }

  TValue* Variable;
  std::vector<TValues> Indices;
};

// Calls a procedure. Array elements are passed as copies and written back afterwards, because the
// procedure may resize the array in the meantime.
TValue CallWith(const TProcedure& procedure, const TExpressions& arguments, TFrame& frame) {
  TValues copies(std::ssize(arguments));
  QVarLengthArray<TValue*, 4> addresses;
  std::vector<std::pair<TTarget, TValue*>> elements;
  for (size_t i = 0; i < arguments.size(); ++i) {
    const bool isByRef =
        arguments[i].Reference && i < procedure.IsByRef.size() && procedure.IsByRef[i];
    std::optional<TTarget> target =
        isByRef ? TTarget::Of(*arguments[i].Reference, frame) : std::nullopt;
    if (target && target->Indices.empty()) {
      addresses.append(target->Variable);
      continue;
    }
    addresses.append(&(copies[i] = target ? target->Read() : arguments[i].Evaluate(frame)));
    if (target) elements.emplace_back(std::move(*target), &copies[i]);
  }
  TValue result = CallProcedure(procedure, addresses, frame.Run);
  for (const auto& [target, copy] : elements) target.Write(std::move(*copy));
  return result;
}

// Shows MsgBox or InputBox. The time until the user answers does not count towards the script's
// time limit.
TValue AskUser(TSymbol::TKind kind, TArguments a, TRun& run) {
  const TUserInterface& user = run.UserInterface;
  if (!user.MsgBox || !user.InputBox) Fail(kPermissionDenied);
  if (a.empty()) Fail(kWrongArgumentCount);
  const qint64 timeLeft = run.Deadline.remainingTime();
  TValue answer;
  if (kind == MsgBox) {
    answer = user.MsgBox(ToText(a[0]), IntOr(a, 1, 0), TextOr(a, 2));
  } else if (const auto text = user.InputBox(ToText(a[0]), TextOr(a, 1), TextOr(a, 2))) {
    answer = *text;
  }
  run.Deadline.setRemainingTime(timeLeft);
  return answer;
}

TValue CallSymbol(const TSymbol& symbol, const TExpressions& arguments, TFrame& frame) {
  if (symbol.Procedure) return CallWith(*symbol.Procedure, arguments, frame);
  const TValues values = EvaluateAll(arguments, frame);
  if (symbol.Kind == Function) return CallFunction(*symbol.Function, values);
  if (symbol.Kind == Member) return Invoke(ToObject(symbol.Value), symbol.Name, values);
  return AskUser(symbol.Kind, values, frame.Run);
}

}  // namespace

TValue TReference::Walk(TFrame& frame, size_t stepCount) const {
  const bool hasArguments = stepCount > 0 && Steps[0].Member.isEmpty();
  size_t next = 0;
  TValue value;
  if (!Root) {
    value = frame.With;
  } else if (IsVariable(Root) && !(Root->Procedure && hasArguments)) {
    value = frame.Variable(*Root);
  } else if (Root->Kind == Constant) {
    value = Root->Value;
  } else if (Root->Kind == Err) {
    value = Steps.empty() ? TValue(frame.Run.Err.Number) : TValue(TObject(&frame.Run.Err));
  } else if (Root->Kind == Undefined) {
    Fail(kVariableUndefined, Root->Name);
  } else {
    static const TExpressions kNone;
    value = CallSymbol(*Root, hasArguments ? Steps[next++].Arguments : kNone, frame);
  }

  for (; next < stepCount; ++next) {
    const TStep& step = Steps[next];
    const TValues arguments = EvaluateAll(step.Arguments, frame);
    if (!step.Member.isEmpty()) {
      value = Invoke(ToObject(value), step.Member, arguments);
    } else if (!value.Is<TArrayPtr>()) {
      Fail(kTypeMismatch, Root ? Root->Name : QString());
    } else {
      value = TValue(ToArray(value).Items[ToArray(value).IndexOf(arguments)]);
    }
  }
  return value;
}

void TReference::Call(TFrame& frame) const {
  if (Steps.empty() && IsVariable(Root)) Fail(kTypeMismatch, Root->Name);
  Evaluate(frame);
}

TValue& TReference::Variable(TFrame& frame) const {
  if (!IsVariable(Root) || Root->IsReadOnly)
    Fail(Root->Kind == Undefined ? kVariableUndefined : kIllegalAssignment, Root->Name);
  return frame.Variable(*Root);
}

void TReference::Assign(TFrame& frame, TValue value) const {
  if (Steps.empty()) {
    if (Root->Kind == Member) return SetProperty(ToObject(Root->Value), Root->Name, value);
    Variable(frame) = std::move(value);
  } else if (const TStep& last = Steps.back(); !last.Member.isEmpty() && last.Arguments.empty()) {
    SetProperty(ToObject(Walk(frame, Steps.size() - 1)), last.Member, value);
  } else if (const std::optional<TTarget> target = TTarget::Of(*this, frame)) {
    target->Write(std::move(value));
  } else {
    Fail(kIllegalAssignment);
  }
}

}  // namespace orv::vbs
