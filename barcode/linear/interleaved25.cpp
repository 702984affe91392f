// The entry points for Interleaved 2 of 5, ITF-14 and SCC-14.
#include "barcode/linear/interleaved25.h"

#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"

namespace barq {
namespace {

constexpr uint32_t kPatterns[] = {11221, 21112, 12112, 22111, 11212,
                                  21211, 12211, 11122, 21121, 12121};
constexpr uint32_t kStart = 1111;
constexpr uint32_t kStop = 211;

void Bar_25inter(LinearSymbol& symbol, std::u16string& data) {
  if (data.size() % 2 == 1) data.insert(data.begin(), u'0');
  std::vector<uint8_t> digits;
  digits.reserve(data.size());
  for (const char16_t unit : data) digits.push_back(static_cast<uint8_t>(symbol.PutDigit(unit)));
  PutInterleaved25(symbol, digits);
}

}  // namespace

void PutInterleaved25(LinearSymbol& symbol, std::span<const uint8_t> digits) {
  symbol.Put(kStart);
  for (size_t i = 0; i + 1 < digits.size(); i += 2) {
    const uint32_t bars = kPatterns[digits[i]];
    const uint32_t spaces = kPatterns[digits[i + 1]];
    for (uint32_t place = 10000; place > 0; place /= 10)
      symbol.Put(bars / place % 10 * 10 + spaces / place % 10);
  }
  symbol.Put(kStop);
}

}  // namespace barq

int32_t inter25_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module,
                        int32_t wide, int32_t checkMethod) {
  return barq::EncodeLinear({words, text, module, wide}, data, checkMethod, barq::Bar_25inter);
}
