// The entry point for MSI, which always ends with a modulo-10 digit.
#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/linear/bits.h"

namespace barq {
namespace {

constexpr uint32_t kStart = 21;
constexpr uint32_t kStop = 121;

void PutValue(LinearSymbol& symbol, int digit) {
  for (int bit = 3; bit >= 0; --bit) PutBit(symbol, digit >> bit & 1);
}

void Bar_msi(LinearSymbol& symbol, std::u16string& data) {
  symbol.Put(kStart);
  for (char16_t& unit : data) {
    PutValue(symbol, symbol.PutDigit(unit));
    if (isunidigit(unit) < 0) unit = kInvalidMark;
  }
  PutValue(symbol, symbol.PutDigit(crc(data, kLuhnCheck).value_or(kInvalidMark)));
  symbol.Put(kStop);
}

}  // namespace
}  // namespace barq

int32_t msi_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module,
                    int32_t wide, int32_t checkMethod) {
  return barq::EncodeLinear({words, text, module, wide}, data, checkMethod, barq::Bar_msi);
}
