// The entry points for Code 39, plain and with the full ASCII set.
#include "barcode/barq2d.h"
#include "barcode/frame/alphabet.h"
#include "barcode/frame/data_text.h"
#include "barcode/linear/full_ascii.h"
#include "barcode/linear/linear_symbol.h"

namespace barq {
namespace {

constexpr std::u16string_view kCharacters = u"0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ$/-. +%*";
constexpr uint32_t kPatterns[] = {
    111221211, 211211112, 112211112, 212211111, 111221112, 211221111, 112221111, 111211212,
    211211211, 112211211, 211112112, 112112112, 212112111, 111122112, 211122111, 112122111,
    111112212, 211112211, 112112211, 111122211, 211111122, 112111122, 212111121, 111121122,
    211121121, 112121121, 111111222, 211111221, 112111221, 111121221, 221111112, 122111112,
    222111111, 121121112, 221121111, 122121111, 121212111, 121211121, 121111212, 221111211,
    122111211, 121112121, 111212121, 121121211};
static_assert(std::size(kPatterns) == kCharacters.size());

constexpr Alphabet kAlphabet(kCharacters);
constexpr uint32_t kGap = 1;

void PutCharacter(LinearSymbol& symbol, char16_t character) {
  symbol.Put(10 * kPatterns[kAlphabet.ValueOf(character)] + kGap);
}

// Writes the same start and stop character.
void PutFrame(LinearSymbol& symbol, bool extendedText) {
  PutCharacter(symbol, u'*');
  if (extendedText) symbol.PutText(u'*');
}

void PutInvalid(LinearSymbol& symbol) {
  symbol.MarkInvalid();
  PutCharacter(symbol, u' ');
}

void Bar_a39(LinearSymbol& symbol, std::u16string_view data, bool extendedText) {
  PutFrame(symbol, extendedText);
  for (const char16_t unit : data) {
    const char16_t character = touniupper(unit);
    if (!kAlphabet.Has(character)) {
      PutInvalid(symbol);
    } else {
      symbol.PutText(character);
      PutCharacter(symbol, character);
    }
  }
  PutFrame(symbol, extendedText);
}

void Bar_c39full(LinearSymbol& symbol, std::u16string_view data, bool extendedText) {
  PutFrame(symbol, extendedText);
  for (char16_t unit : data) {
    if (unit == kNul) unit = 0;
    if (unit > 0x7F) {
      PutInvalid(symbol);
      continue;
    }
    const FullAscii code = FullAsciiOf(unit);
    if (code.Shift != 0) PutCharacter(symbol, code.Shift);
    PutCharacter(symbol, code.Character);
    if (extendedText) {
      if (code.Shift != 0) symbol.PutText(code.Shift);
      symbol.PutText(code.Character);
    } else if (unit >= 0x20 && unit < 0x7F) {
      symbol.PutText(unit);
    }
  }
  PutFrame(symbol, extendedText);
}

}  // namespace
}  // namespace barq

int32_t a39_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module,
                    int32_t wide, int32_t extendedText, int32_t checkMethod) {
  return barq::EncodeLinear({words, text, module, wide}, data, checkMethod,
                            [&](barq::LinearSymbol& symbol, std::u16string_view characters) {
                              barq::Bar_a39(symbol, characters, extendedText != 0);
                            });
}

int32_t c39full_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module,
                        int32_t wide, int32_t extendedText, int32_t checkMethod) {
  return barq::EncodeLinear({words, text, module, wide}, data, checkMethod,
                            [&](barq::LinearSymbol& symbol, std::u16string_view characters) {
                              barq::Bar_c39full(symbol, characters, extendedText != 0);
                            });
}
