#include "driver/render/symbologies/code128_dialects.h"

#include <optional>

#include "base/one_of.h"
#include "driver/modeldb/parameters/barcode_types.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/render/symbologies/code128.h"

namespace thermdrv {
namespace {

using base::IsOneOf;
using enum Code128Set;
using Text = std::string;

constexpr int kFirstControl = 64;  // the first control character in set A

struct Symbol {
  int Value;
  Code128Set Set;
  int BarcodeType;

  // Returns 1 to 4 for a function character, and 0 for all others.
  int Fnc() const {
    if (Value == kFnc1Symbol) return 1;
    if (Set == C) return 0;
    if (Value == (Set == A ? kCodeASymbol : kCodeBSymbol)) return 4;
    return Value == kFnc2Symbol ? 2 : Value == kFnc3Symbol ? 3 : 0;
  }

  // Returns the letter of the code set that the symbol starts or switches to. It is empty for other
  // symbols.
  Text SetLetter() const {
    if (Value >= kStartASymbol && Value <= kStartCSymbol) return Byte('A' - kStartASymbol);
    if (Value < kCodeCSymbol || Value > kCodeASymbol) return {};
    return {static_cast<char>('A' + kCodeASymbol - Value)};
  }

  bool Between(int first, int last) const { return Value >= first && Value <= last; }
  Text Byte(int offset) const { return {static_cast<char>(Value + offset)}; }
  Text Digits(int count) const { return FormatDecimalPadded(Value, count); }

  // A line break would end the command, so it becomes a blank.
  Text Control() const {
    if (IsOneOf(Value - kFirstControl, '\n', '\r')) return " ";
    return Value == kFirstControl || Between(kFnc3Symbol, 127) ? "" : Byte(-kFirstControl);
  }

  Text FncOrControl(const Text& before, const Text& after = {}, int zero = '0') const {
    return Fnc() ? before + static_cast<char>(zero + Fnc()) + after : Control();
  }
};

Text Ampersand(Symbol s) {
  return s.Between(kFnc3Symbol, kFnc1Symbol) ? '&' + s.Byte(-31) : s.Byte(-38);
}

// Returns the digit for a switch of the code set. A start symbol has the same digit as a switch to
// its set.
Text SwitchDigit(Symbol s) {
  if (s.Between(kStartASymbol, kStartCSymbol)) s.Value = kCodeASymbol - (s.Value - kStartASymbol);
  return s.Byte(-46);
}

Text Quoted(Symbol s) {
  if (s.BarcodeType != "EAN128"_barcode) return s.FncOrControl("\"F", "\"");
  return s.Value == kFnc1Symbol ? "\x06" : s.Control();
}

Text Tokens(Symbol s) {
  constexpr const char* kTokens[] = {"C128_FNC3",    "C128_FNC2",   "C128_SHIFT", "C128_C",
                                     "C128_B",       "C128_A",      "FNC1",       "C128_START_A",
                                     "C128_START_B", "C128_START_C"};
  if (!s.Between(kFnc3Symbol, kStartCSymbol)) return {};
  return Text("\\<").append(kTokens[s.Value - kFnc3Symbol]).append(">");
}

struct Dialect {
  char Escape;              // the character that starts the dialect's commands; 0 for none
  const char* Escaped;      // how that character is written as data; null if Special writes it
  Text (*Special)(Symbol);  // writes control characters, and symbols that are no data
};

constexpr Dialect kDialects[] = {
    /* 0 */ {'>', ">J", [](Symbol s) { return '>' + s.Byte(-32); }},
    /* 1 */ {0, nullptr, [](Symbol) { return Text(); }},
    /* 2 */ {'&', "&", [](Symbol s) { return s.Value < kFnc3Symbol ? s.Byte(32) : Ampersand(s); }},
    /* 3 */
    {'>', ">0",
     [](Symbol s) { return s.Set == A && s.Value < 95 ? s.Digits(2) : '>' + s.Byte(-46); }},
    /* 4 */
    {'[', "[",
     [](Symbol s) {
       return s.Fnc() || s.SetLetter().empty() ? s.FncOrControl("[U:FNC", "]")
                                               : "[U:CODE" + s.SetLetter() + "]";
     }},
    /* 5 */
    {'>', ">0", [](Symbol s) { return '>' + SwitchDigit(s); }},
    /* 6 */ {0, nullptr, [](Symbol s) { return s.FncOrControl("\032\032"); }},
    /* 7 */ {0, nullptr, [](Symbol s) { return s.Value > 94 ? "" : s.Control(); }},
    /* 8 */ {0, nullptr, [](Symbol s) { return s.FncOrControl("<FNC", ">"); }},
    /* 9 */ {0x7F, nullptr, [](Symbol s) { return s.FncOrControl("", "", 127); }},
    /* 10 */
    {'/', nullptr,
     [](Symbol s) {
       if (IsOneOf(s.Value, kCodeASymbol, kFnc1Symbol)) return Text();
       return '/' + SwitchDigit(s);
     }},
    /* 11 */
    {'!', "",
     [](Symbol s) {
       return s.Between(kFnc3Symbol, kStartCSymbol) ? '!' + s.Digits(3) : s.Control();
     }},
    /* 12 */ {0, nullptr, [](Symbol s) { return s.FncOrControl("\x0E", "", ' '); }},
    /* 13 */
    {'?', "???",
     [](Symbol s) {
       return s.Between(kFirstControl, 95) ? "??" + s.Byte(0) : s.FncOrControl("??");
     }},
    /* 14 */
    {'\\', "", [](Symbol s) { return s.Between(kStartASymbol, kStartCSymbol) ? s.Byte(32) : ""; }},
    /* 15 */ {0, nullptr, Quoted},
    /* 16 */
    {'&', "&&",
     [](Symbol s) { return s.Between(kFnc3Symbol, kStartCSymbol) ? Ampersand(s) : s.Control(); }},
    /* 17 */ {'^', "^^", [](Symbol s) { return s.Fnc() ? "^3" + s.Byte(-46) : s.Control(); }},
    /* 18 */
    {0, nullptr,
     [](Symbol s) { return s.Between(kFnc3Symbol, kFnc1Symbol) ? s.Byte(32) : s.Control(); }},
    /* 19 */
    {'#', "##",
     [](Symbol s) {
       return s.Between(kFnc3Symbol, kStartCSymbol) ? '#' + s.Byte(-48) : s.Control();
     }},
    /* 20 */
    {'*', "*00",
     [](Symbol s) {
       if (s.Between(kFnc3Symbol, kFnc1Symbol)) return "*0" + s.Byte(-46);
       return s.Between(kStartASymbol, kStartCSymbol) ? '*' + s.Byte(-38) : s.Control();
     }},
    /* 21 */ {'%', "%%", [](Symbol s) { return s.Fnc() ? '%' + s.Digits(3) : s.Control(); }},
    /* 22 */ {'\\', "\\\\", [](Symbol s) { return s.FncOrControl("\\"); }},
    /* 23 */ {'\\', "\\\\", Tokens},
    /* 24 */ {0, nullptr, [](Symbol s) { return s.Fnc() == 4 ? "" : s.FncOrControl("<F", ">"); }},
    /* 25 */ {0, nullptr, [](Symbol s) { return s.Fnc() == 1 ? "{f}" : s.Control(); }},
    /* 26 */ {'>', ">0", [](Symbol s) { return s.SetLetter().empty() ? "" : '>' + s.SetLetter(); }},
    /* 27 */ {'~', "~~", [](Symbol s) { return s.FncOrControl("~20"); }},
    /* 28 */
    {0, nullptr,
     [](Symbol s) {
       const Text text = Quoted(s);
       if (text == "\033") return Text("\\1B");
       return text.starts_with('"') && IsOneOf(s.Fnc(), 1, 2, 3) ? '>' + s.Byte(-46) : text;
     }},
    /* 29 */
    {0, nullptr, [](Symbol s) { return s.Fnc() ? Text{"\x86\x81\x80\x85"[s.Fnc() - 1]} : ""; }},
    /* 30 */ {0, nullptr, [](Symbol s) { return s.Fnc() == 1 ? "\xE6" : s.Control(); }},
    /* 31 */ {0, nullptr, [](Symbol s) { return s.Fnc() == 1 ? "#" : s.Control(); }},
};
static_assert(std::size(kDialects) == 32);

constexpr int32_t kWithCheckSymbolDialect = 10;
constexpr int32_t kDoubledQuoteDialect = 13;
constexpr int32_t kSetLettersDialect = 26;

Text EncodeCode128Symbol(Symbol symbol, int32_t number) {
  const Dialect& dialect =
      kDialects[number >= 0 && number < std::ssize(kDialects) ? number : kReadableDialect];
  if (symbol.Set == C)
    return symbol.Value < kCodeBSymbol ? symbol.Digits(2) : dialect.Special(symbol);
  if (symbol.Value >= (symbol.Set == A ? kFirstControl : int{kFnc3Symbol}))
    return dialect.Special(symbol);

  const auto character = static_cast<char>(symbol.Value + ' ');
  if (character == dialect.Escape)
    return dialect.Escaped ? dialect.Escaped : dialect.Special(symbol);
  if (number == kDoubledQuoteDialect && character == '"') return "\"\"";
  if (number != kValuePairsDialect) return {character};
  if (symbol.Set == A) return dialect.Special(symbol);
  return character == '~' ? ">=" : character == '^' ? "><" : Text{character};
}

std::optional<Code128Set> SetAfter(Symbol symbol) {
  if (symbol.Value == kCodeCSymbol && symbol.Set != C) return C;
  if (symbol.Value == kCodeBSymbol && symbol.Set != B) return B;
  if (symbol.Value == kCodeASymbol && symbol.Set != A) return A;
  return std::nullopt;
}

}  // namespace

std::string EncodeCode128Data(std::string_view symbols, int32_t dialect, int barcodeType) {
  if (symbols.empty() || symbols[0] < kStartASymbol || symbols[0] > kStartCSymbol) return {};
  const bool namesSet = IsOneOf(barcodeType, "CODE128A"_barcode, "CODE128B"_barcode,
                                "CODE128C"_barcode, "CODE128 AUTO A"_barcode);
  if (dialect == kSetLettersDialect && !namesSet) dialect = kPlainDialect;

  auto set = static_cast<Code128Set>(symbols[0] - kStartASymbol);
  if (dialect != kWithCheckSymbolDialect) symbols.remove_suffix(1);
  std::string text;
  bool shifted = false;
  for (const uint8_t value : symbols) {
    const Symbol symbol{value, !shifted ? set : set == A ? B : A, barcodeType};
    text += EncodeCode128Symbol(symbol, dialect);
    set = SetAfter(symbol).value_or(set);
    shifted = !shifted && value == kShiftSymbol && set != C;
  }
  return text;
}

bool DialectTakesFunctions(int32_t dialect) {
  return IsOneOf(dialect, 1, 2, 3, 4, 5, 6, 9, 11, 16, 18, 19, 20, 22, 23);
}

}  // namespace thermdrv
