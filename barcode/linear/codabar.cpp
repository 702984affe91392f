// The entry point for Codabar.
#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/linear/linear_symbol.h"

namespace barq {
namespace {

constexpr std::u16string_view kCharacters = u"0123456789-$:/.+ABCD";
constexpr uint32_t kPatterns[] = {1111122, 1111221, 1112112, 2211111, 1121121, 2111121, 1211112,
                                  1211211, 1221111, 2112111, 1112211, 1122111, 2111212, 2121112,
                                  2121211, 1121212, 1122121, 1212112, 1112122, 1112221};
static_assert(std::size(kPatterns) == kCharacters.size());

constexpr uint32_t kGap = 1;

bool IsStartOrStop(char16_t unit) {
  return unit >= u'A' && unit <= u'D';
}

// The check character covers the start and the stop character, and is placed before the stop
// character.
void Bar_coda(LinearSymbol& symbol, std::u16string& data, int32_t checkMethod) {
  std::transform(data.begin(), data.end(), data.begin(), touniupper);
  if (data.empty() || !IsStartOrStop(data.front())) data.insert(data.begin(), u'A');
  if (!IsStartOrStop(data.back())) data += u'A';
  if (checkMethod != kNoCheck)
    data.insert(data.end() - 1, crc(data, checkMethod).value_or(kInvalidMark));

  for (const char16_t unit : data) {
    const size_t place = kCharacters.find(unit);
    if (place == std::u16string_view::npos)
      symbol.MarkInvalid();
    else
      symbol.PutText(unit);
    symbol.Put(kPatterns[place == std::u16string_view::npos ? 0 : place]);
    symbol.Put(kGap);
  }
}

}  // namespace
}  // namespace barq

int32_t coda_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module,
                     int32_t wide, int32_t checkMethod) {
  return barq::EncodeLinear({words, text, module, wide}, data, barq::kNoCheck,
                            [&](barq::LinearSymbol& symbol, std::u16string& characters) {
                              barq::Bar_coda(symbol, characters, checkMethod);
                            });
}
