// The entry point for UPC-A.
#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/linear/ean_upc/ean_upc_parts.h"
#include "barcode/linear/ean_upc/price_check.h"

namespace barq {
namespace {

void Bar_upca(LinearSymbol& symbol, std::u16string_view data, bool extendedText, bool priceCheck) {
  std::u16string digits = ean::InPlaces(data, 11);
  if (priceCheck && digits[0] == u'2' && isunidigit(digits[6]) > 0)
    digits[6] = ean::PriceCheckDigit(std::u16string_view(digits).substr(7));
  digits += ean::CheckDigit(digits);

  const std::u16string_view all = digits;
  const auto putOuterDigit = [&](char16_t digit) {
    ean::PutBars(symbol, ean::PutOuterText(symbol, digit, extendedText), 'A', true);
  };
  symbol.Put(ean::kNormalGuard, true);
  putOuterDigit(all[0]);
  symbol.PutText(u"  ");
  ean::PutDigits(symbol, all.substr(1, 5), "AAAAA");
  symbol.PutText(u' ');
  symbol.Put(ean::kCentreGuard, true);
  ean::PutDigits(symbol, all.substr(6, 5), "AAAAA");
  symbol.PutText(u"  ");
  putOuterDigit(all[11]);
  symbol.Put(ean::kNormalGuard, true);
}

}  // namespace
}  // namespace barq

int32_t upca_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module,
                     int32_t extendedText, int32_t noPriceCheck, int32_t checkMethod) {
  // A UPC-A symbol always ends with the GS1 check digit. Adding it here would change a number whose
  // leading zeros were left out.
  if (checkMethod == barq::kGs1Check) checkMethod = barq::kNoCheck;
  return barq::EncodeLinear({words, text, module}, data, checkMethod,
                            [&](barq::LinearSymbol& symbol, std::u16string_view digits) {
                              barq::Bar_upca(symbol, digits, extendedText != 0, noPriceCheck == 0);
                            });
}
