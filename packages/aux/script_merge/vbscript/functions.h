// The functions and constants that every script has.
#pragma once

#include <functional>

#include "packages/aux/script_merge/vbscript/value.h"

namespace orv::vbs {

// The functions that display MsgBox and InputBox. Without them, these calls fail in a script.
struct TUserInterface {
  // Shows a message. `buttons` and the result are the script language's numbers for buttons.
  std::function<int(const QString& prompt, int buttons, const QString& title)> MsgBox;
  // Asks the user for a text. Returns std::nullopt if the user cancels.
  std::function<std::optional<QString>(const QString& prompt, const QString& title,
                                       const QString& text)>
      InputBox;
};

struct TFunction {
  QStringView Name;  // in lower case
  size_t FewestArguments;
  size_t MostArguments;
  TValue (*Call)(TArguments);
  // Whether the result is Null if the first argument is.
  bool PassesNull = false;
};
inline constexpr bool kPassesNull = true;

std::span<const TFunction> TextFunctions();
std::span<const TFunction> NumberFunctions();
std::span<const TFunction> DateFunctions();
std::span<const TFunction> TypeFunctions();

// Returns the function or constant with this name, which must be in lower case. If there is none,
// the result is null or std::nullopt.
const TFunction* FindFunction(const QString& name);
std::optional<TValue> FindConstant(const QString& name);

TValue CallFunction(const TFunction& function, TArguments arguments);

// The argument at `index`, or `fallback` when it is missing.
inline int32_t IntOr(TArguments arguments, size_t index, int32_t fallback) {
  return index < arguments.size() && !arguments[index].Is<TEmpty>() ? ToInt(arguments[index])
                                                                    : fallback;
}
inline QString TextOr(TArguments arguments, size_t index, const QString& fallback = {}) {
  return index < arguments.size() && !arguments[index].Is<TEmpty>() ? ToText(arguments[index])
                                                                    : fallback;
}

}  // namespace orv::vbs
