// Template functions that calculate, and that write numbers as digits or bytes.
#include <algorithm>
#include <bit>

#include "driver/render/templates/functions/byte_forms.h"
#include "driver/render/templates/functions/function_table.h"

namespace thermdrv {
namespace {

template <int kDigits>
std::string Hex(int32_t value) {
  return FormatHexDigits(value, kDigits);
}

std::string HexLowByteFirst(int32_t value) {
  return HexText(LittleEndianBytes(value, 2));
}

std::string Character(int32_t value) {
  return LittleEndianBytes(value, 1);
}

std::string Nibbles(int32_t value) {
  return NibbleText(Character(value));
}

int32_t FirstByte(std::string_view bytes) {
  return bytes.empty() ? 0 : static_cast<int8_t>(bytes.front());
}

int32_t Length(std::string_view bytes) {
  return static_cast<int32_t>(bytes.size());
}

int32_t Absolute(int32_t value) {
  return value < 0 ? -value : value;
}

std::string_view Sign(int32_t value) {
  return value > 0 ? "+" : "-";
}

int32_t Smaller(int32_t a, int32_t b) {
  return std::min(a, b);
}

int32_t Larger(int32_t a, int32_t b) {
  return std::max(a, b);
}

std::string WithSign(int32_t value, int32_t width) {
  return (value < 0 ? "" : "+") + FormatDecimalPadded(value, width);
}

int32_t HighestBit(int32_t value) {
  return static_cast<int32_t>(std::bit_width(static_cast<uint32_t>(Absolute(value)))) - 1;
}

int32_t NumberOf(const TemplateValue& value) {
  return value.AsNumber();
}

std::string Tenths(int32_t value) {
  std::string text = (value < 0 ? "-" : "") + FormatDecimalPadded(Absolute(value / 10));
  if (const int32_t rest = Absolute(value % 10)) text += {'.', static_cast<char>('0' + rest)};
  return text;
}

constexpr FunctionBinding kBindings[] = {
    Bind<Hex<2>>("HEX"),
    Bind<HexLowByteFirst>("HEX2"),
    Bind<Hex<5>>("HEX3"),
    Bind<Hex<8>>("HEX4"),
    Bind<Nibbles>("HEXFINOTEX"),
    // Templates rely on these byte orders, although the names suggest the opposite.
    Bind<BigEndianBytes>("BIN"),
    Bind<LittleEndianBytes>("BINMSB"),
    Bind<Character>("CHR"),
    Bind<FirstByte>("ASC"),
    Bind<Length>("LEN"),
    Bind<Absolute>("ABS"),
    Bind<Sign>("SIGN"),
    Bind<Smaller>("MIN"),
    Bind<Larger>("MAX"),
    Bind<WithSign>("NumSign"),
    Bind<HighestBit>("Log"),
    Bind<NumberOf>("VAL"),
    Bind<Tenths>("MM10"),
};

}  // namespace

std::span<const FunctionBinding> NumberFunctions() {
  return kBindings;
}

}  // namespace thermdrv
