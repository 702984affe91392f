#include "driver/render/variables/clock_expression.h"

#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

constexpr std::string_view kToSetB = ">D";

// Corrects the order of a reference. When encoding the barcode, a switch of the code set may have
// been placed between the reference and its number.
void MoveSwitchBehindNumber(std::string& rest) {
  const auto moveBehind = [&](size_t count) {
    std::rotate(rest.begin(), rest.begin() + 2, rest.begin() + 2 + count);
  };
  if (rest.starts_with(">C") && rest.size() > 5) {
    moveBehind(4);
    if (!StartsWithDigits(std::string_view(rest).substr(6), 1)) rest.erase(4, 2);
  } else if (rest.starts_with(">E") && rest.size() > 4) {
    moveBehind(kVariableNumberDigits);
  }
}

// Switches to code set B, because the format of a date or time has letters.
void SwitchToSetB(std::string& out) {
  constexpr size_t kShortestSetC = 4;
  if (out.ends_with(">G")) {
    out.back() = 'H';
  } else if (!out.ends_with(">E")) {
    out += kToSetB;
  } else if (out.size() >= kShortestSetC + 2 &&
             StartsWithDigits(std::string_view(out).substr(out.size() - kShortestSetC - 2),
                              kShortestSetC)) {
    out.back() = 'D';
  } else {
    out.resize(out.size() - 2);
  }
}

// Converts a format for date and time. The letters H and T have the opposite case in the printer.
std::string PrinterPicture(std::string picture) {
  for (char& c : picture)
    if (c == 'H' || c == 'h' || c == 'T' || c == 't') c ^= 'a' - 'A';
  return picture;
}

void TidySwitches(std::string& out, bool hasClock) {
  if (out.ends_with(kToSetB)) out.resize(out.size() - kToSetB.size());
  if (hasClock && out.starts_with(">HHH") && out.size() > 4) {
    out[1] = 'G';
    out.insert(4, kToSetB);
  }
}

}  // namespace

std::string BuildClockExpression(std::string_view text, ClockExpressionOptions options,
                                 const std::function<const Variable*(int32_t)>& find) {
  const std::string_view prefix = !options.Escaped    ? kVariableRefPrefix
                                  : options.InBarcode ? ">;>D##"
                                                      : "\033##";
  std::string out, rest(text);
  bool hasClock = false;
  for (size_t at; (at = rest.find(prefix)) != std::string::npos;) {
    out.append(rest, 0, at);
    rest.erase(0, at + prefix.size());
    if (options.InBarcode) MoveSwitchBehindNumber(rest);
    const Variable* const variable =
        rest.size() < kVariableNumberDigits
            ? nullptr
            : find(ParseDecimal(rest.substr(0, kVariableNumberDigits)));
    rest.erase(0, kVariableNumberDigits);
    if (!variable) continue;
    const std::string& value = variable->Values[kCurrentValue];
    const bool isClock = variable->Definition.Kind == kClockVariable;
    if (isClock && options.InBarcode) SwitchToSetB(out);
    out += isClock ? PrinterPicture(value) : value;
    hasClock |= isClock;
  }
  out += rest;
  if (options.InBarcode) TidySwitches(out, hasClock);
  return hasClock ? std::string(kClockCommand) + out : out;
}

std::string WithoutSetSwitches(std::string_view expression) {
  const auto switchAt = [&](size_t at, std::string_view letters) {
    return at + 1 < expression.size() && expression[at] == '>' &&
           letters.find(expression[at + 1]) != std::string_view::npos;
  };
  if (!expression.starts_with(kClockCommand) || !switchAt(kClockCommand.size(), "GHI"))
    return std::string(expression);
  std::string text(kClockCommand);
  for (size_t at = kClockCommand.size() + 2; at < expression.size(); ++at) {
    if (switchAt(at, "CDE"))
      ++at;
    else
      text += expression[at];
  }
  return text;
}

}  // namespace thermdrv
