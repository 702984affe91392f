// Binds the names that templates may call to plain C++ functions.
//
// Such a function takes the template's arguments as int32_t, std::string, std::string_view or, for
// an argument of either kind, const TemplateValue&. Before them, it may have a parameter of type
// DriverPdev& or TemplateCall&. It may throw TemplateFailure; a result that is too long fails by
// itself.
#pragma once

#include <span>
#include <stdexcept>
#include <string_view>
#include <type_traits>

#include "driver/modeldb/grammar/template_functions.h"
#include "driver/render/context/driver_pdev.h"
#include "driver/render/templates/functions/template_value.h"

namespace thermdrv {

// The expansion of a template that is calling a function.
class TemplateCall {
 public:
  // Returns false in a branch of an {if} whose output is discarded. Functions are also called
  // there.
  virtual bool IsWriting() const = 0;

  // Expands one of the user's custom commands. An error only truncates the result. Empty for a
  // command that is already being expanded, which prevents endless recursion.
  virtual std::string ExpandCustomCommand(int index, std::string_view text, size_t limit) = 0;

  operator DriverPdev&() const { return Pdev; }

  DriverPdev& Pdev;
  const int Slot;

 protected:
  TemplateCall(DriverPdev& pdev, int slot) : Pdev(pdev), Slot(slot) {}
  ~TemplateCall() = default;
};

// May move the arguments' strings away.
using FunctionBody = TemplateValue (*)(TemplateCall& call, TemplateValue* arguments);

// The C++ function for a row of kTemplateFunctions.
FunctionBody GetFunctionBody(int row);

// Returns whether a cutter or copy function ignores its arguments, because a text of the label
// program (its hook) replaces the output.
bool IgnoresFurtherArguments(const DriverPdev& pdev, int row);

struct FunctionBinding {
  int Row;
  FunctionBody Body;
};

// The functions by subject; each group is in a source file of its own.
std::span<const FunctionBinding> ClockFunctions(), DataFunctions(), EpcFunctions(),
    GraphicRowFunctions(), JobFunctions(), ModelFunctions(), NumberFunctions(), PositionFunctions(),
    RfidFunctions(), StringFunctions(), VariableFunctions();

namespace binding {

// The letter for a C++ type in TemplateFunction::Arguments.
template <typename T>
constexpr char kLetter = std::is_integral_v<T>                                   ? 'n'
                         : std::is_same_v<std::remove_cvref_t<T>, TemplateValue> ? 'x'
                                                                                 : 's';

template <typename T>
decltype(auto) Take(TemplateValue& value) {
  if constexpr (kLetter<T> == 'n')
    return value.Number;
  else if constexpr (kLetter<T> == 's')
    return std::move(value.Bytes);
  else
    return (value);
}

template <bool kTakesCall, typename Result, typename... Taken>
struct Signature {
  static constexpr char kLetters[sizeof...(Taken) + 1] = {kLetter<Taken>...};

  static constexpr bool Matches(const TemplateFunction& function) {
    return function.Arguments == kLetters && function.GivesString == (kLetter<Result> == 's');
  }

  template <auto kFunction>
  static TemplateValue Body(TemplateCall& call, TemplateValue* arguments) {
    return Invoke<kFunction>(call, arguments, std::index_sequence_for<Taken...>());
  }

  template <auto kFunction, size_t... kIndex>
  static TemplateValue Invoke(TemplateCall& call, [[maybe_unused]] TemplateValue* arguments,
                              std::index_sequence<kIndex...>) {
    using Value = std::conditional_t<kLetter<Result> == 's', std::string, Result>;
    if constexpr (kTakesCall)
      return Value(kFunction(call, Take<Taken>(arguments[kIndex])...));
    else
      return Value(kFunction(Take<Taken>(arguments[kIndex])...));
  }
};

template <typename Result, typename... Taken>
Signature<false, Result, Taken...> SignatureOf(Result (*)(Taken...));
template <typename Result, typename... Taken>
Signature<true, Result, Taken...> SignatureOf(Result (*)(DriverPdev&, Taken...));
template <typename Result, typename... Taken>
Signature<true, Result, Taken...> SignatureOf(Result (*)(TemplateCall&, Taken...));

}  // namespace binding

// Binds a C++ function to its name in templates. Does not compile when its arguments or result
// differ from those in kTemplateFunctions.
template <auto kFunction>
consteval FunctionBinding Bind(std::string_view name) {
  using Signature = decltype(binding::SignatureOf(kFunction));
  const int row = FindTemplateFunction(name);
  if (row < 0 || !Signature::Matches(kTemplateFunctions[row]))
    throw std::invalid_argument("no such template function");
  return {row, Signature::template Body<kFunction>};
}

}  // namespace thermdrv
