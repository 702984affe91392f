// The entry point for Plessey.
#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/linear/bits.h"

namespace barq {
namespace {

constexpr std::u16string_view kCharacters = u"0123456789ABCDEF";
constexpr uint32_t kStart = 21211221;
constexpr uint32_t kStop = 3212122121;

void Bar_plessey(LinearSymbol& symbol, std::u16string_view data) {
  symbol.Put(kStart);
  for (const char16_t unit : data) {
    const char16_t character = touniupper(unit);
    size_t value = kCharacters.find(character);
    if (value == std::u16string_view::npos) {
      symbol.MarkInvalid();
      value = 0;
    } else {
      symbol.PutText(character);
    }
    for (int bit = 0; bit < 4; ++bit) PutBit(symbol, value >> bit & 1);
  }
  symbol.Put(kStop);
}

}  // namespace
}  // namespace barq

int32_t plessey_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module,
                        int32_t wide, int32_t checkMethod) {
  return barq::EncodeLinear({words, text, module, wide}, data, checkMethod, barq::Bar_plessey);
}
