// The entry point for Code 93 with its full ASCII set.
#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/linear/full_ascii.h"
#include "barcode/linear/linear_symbol.h"

namespace barq {
namespace {

constexpr std::u16string_view kCharacters = u"0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ-. $/+%";
constexpr std::u16string_view kShifts = u"$%/+";  // their values follow those of the characters
constexpr uint32_t kPatterns[] = {
    131112, 111213, 111312, 111411, 121113, 121212, 121311, 111114, 131211, 141111, 211113, 211212,
    211311, 221112, 221211, 231111, 112113, 112212, 112311, 122112, 132111, 111123, 111222, 111321,
    121122, 131121, 212112, 212211, 211122, 211221, 221121, 222111, 112122, 112221, 122121, 123111,
    121131, 311112, 311211, 321111, 112131, 113121, 211131, 121221, 312111, 311121, 122211};
constexpr uint32_t kStart = 111141;
constexpr uint32_t kStop = 1111411;

constexpr char16_t kFrameMark = 0x25AB;
constexpr char16_t kShiftMark = 0x25AA;

// Returns the code of a character. Unlike in Code 39, the shifts have their own symbol characters.
FullAscii CodeOf(char16_t unit) {
  return kShifts.find(unit) == std::u16string_view::npos ? FullAsciiOf(unit) : FullAscii{0, unit};
}

uint8_t CheckValue(const std::u16string& values, int mostWeight) {
  uint64_t sum = 0;
  int weight = 1;
  for (auto value = values.rbegin(); value != values.rend(); ++value) {
    sum += *value * weight;
    weight = weight == mostWeight ? 1 : weight + 1;
  }
  return static_cast<uint8_t>(sum % 47);
}

void Bar_code93(LinearSymbol& symbol, std::u16string_view data, bool extendedText) {
  std::u16string values;
  values.reserve(2 * data.size() + 2);
  const auto put = [&](size_t value) {
    values += static_cast<char16_t>(value);
    symbol.Put(kPatterns[value]);
  };

  symbol.Put(kStart);
  if (extendedText) symbol.PutText(kFrameMark);
  for (char16_t unit : data) {
    if (unit == kDelete) unit = 0x7F;
    if (IsControl(unit)) unit &= 0x1F;
    const bool valid = unit < 0x80;
    const FullAscii code = CodeOf(valid ? unit : u'?');
    if (code.Shift != 0) put(kCharacters.size() + kShifts.find(code.Shift));
    put(kCharacters.find(code.Character));

    if (!valid) {
      symbol.MarkInvalid();
    } else if (extendedText) {
      if (code.Shift != 0) symbol.PutText(kShiftMark);
      symbol.PutText(code.Character);
    } else {
      symbol.PutText(std::max(unit, u' '));
    }
  }
  put(CheckValue(values, 20));
  put(CheckValue(values, 15));
  symbol.Put(kStop);
  if (extendedText) symbol.PutText(kFrameMark);
}

}  // namespace
}  // namespace barq

int32_t code93_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module,
                       int32_t extendedText, int32_t checkMethod) {
  return barq::EncodeLinear({words, text, module}, data, checkMethod,
                            [&](barq::LinearSymbol& symbol, std::u16string_view characters) {
                              barq::Bar_code93(symbol, characters, extendedText != 0);
                            });
}
