// The entry point for Code 128.
#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/linear/code128_encoder.h"

namespace barq {
namespace {

using code128::Subset;

void PutReadableText(LinearSymbol& symbol, std::u16string& data) {
  for (char16_t& unit : data) {
    if (unit >= 0x20 && unit <= 0x7E) {
      symbol.PutText(unit);
    } else if (unit != 0x7F && !IsControl(unit) && !code128::IsFunction(unit)) {
      symbol.MarkInvalid();
      unit = u'?';
    }
  }
}

Subset BestStart(std::u16string_view data) {
  const size_t digits = code128::DigitRun(data);
  if (digits >= 4 || (digits == 2 && data.size() == 2)) return Subset::C;
  return code128::AOrB(data);
}

bool ChoosesSubset(std::u16string_view data) {
  return !data.empty() && data[0] >= kUseA && data[0] <= kUseC;
}

void Bar_c128(LinearSymbol& symbol, std::u16string& text) {
  PutReadableText(symbol, text);
  std::u16string_view data = text;
  code128::Encoder encoder(symbol);
  if (ChoosesSubset(data)) {
    encoder.Start(static_cast<Subset>(data[0] - kUseA), false);
    data.remove_prefix(1);
  } else {
    encoder.Start(BestStart(data), true);
  }
  encoder.Encode(data);
  encoder.Finish();
}

}  // namespace
}  // namespace barq

int32_t c128_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module,
                     int32_t checkMethod) {
  // A character that selects the first subset is no data, so the check character does not cover it.
  const size_t choice = barq::ChoosesSubset(barq::DataOf(data)) ? 1 : 0;
  return barq::EncodeLinear({words, text, module}, data + choice, checkMethod,
                            [&](barq::LinearSymbol& symbol, std::u16string& checked) {
                              if (choice > 0) checked.insert(checked.begin(), *data);
                              barq::Bar_c128(symbol, checked);
                            });
}
