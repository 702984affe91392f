// The entry point for GS1-128, which has element strings in Code 128.
#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/gs1/element_strings.h"
#include "barcode/linear/code128_encoder.h"

namespace barq {
namespace {

bool IsEncodable(char16_t unit) {
  return unit <= 0x7F || IsControl(unit) || code128::IsFunction(unit);
}

// Characters that can't be encoded become "?" in the symbol and are marked in the text. The symbol
// is still valid.
void Bar_ean128(LinearSymbol& symbol, std::u16string_view written) {
  std::u16string data(written);
  std::replace_if(data.begin(), data.end(), std::not_fn(IsEncodable), u'?');
  ElementStrings elements = ParseElementStrings(data);
  if (elements.Valid) {
    for (size_t i = 0; i < written.size(); ++i)
      if (elements.Text[i] != 0)
        symbol.PutText(IsEncodable(written[i]) ? elements.Text[i] : kInvalidMark);
  } else {
    symbol.PutText(u"???");
    symbol.Fail();
  }

  code128::Encoder encoder(symbol);
  encoder.Start(code128::Subset::C, true);
  encoder.SetGs1();
  encoder.PutValue(code128::kFnc1);
  // The text between two separators is encoded separately.
  std::u16string_view rest = elements.Data;
  for (size_t end; (end = rest.find(kFnc1)) != std::u16string_view::npos;) {
    encoder.Encode(rest.substr(0, end));
    encoder.PutValue(code128::kFnc1);
    rest.remove_prefix(end + 1);
  }
  encoder.Encode(rest);
  encoder.Finish();
}

}  // namespace
}  // namespace barq

int32_t ean128_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module) {
  return barq::EncodeLinear({words, text, module}, data, barq::kNoCheck, barq::Bar_ean128);
}
