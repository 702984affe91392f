// The entry points for EAN-13 and EAN-8.
#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/linear/ean_upc/ean_upc_parts.h"
#include "barcode/linear/ean_upc/price_check.h"

namespace barq {
namespace {

// The first digit of an EAN-13 has no bars. It is encoded in the choice of digit sets for the left
// half.
constexpr std::string_view kLeftSets[] = {"AAAAAA", "AABABB", "AABBAB", "AABBBA", "ABAABB",
                                          "ABBAAB", "ABBBAA", "ABABAB", "ABABBA", "ABBABA"};

bool HasPriceCheck(std::u16string_view digits) {
  constexpr std::u16string_view kSecondDigits = u"12456789";
  return digits[0] == u'2' && kSecondDigits.find(digits[1]) != std::u16string_view::npos &&
         isunidigit(digits[6]) > 0;
}

void Bar_ean13(LinearSymbol& symbol, std::u16string_view data, bool priceCheck) {
  std::u16string digits = ean::InPlaces(data, 12);
  if (priceCheck && HasPriceCheck(digits))
    digits[6] = ean::PriceCheckDigit(std::u16string_view(digits).substr(7));
  digits += ean::CheckDigit(digits);

  const std::u16string_view all = digits;
  const std::string_view sets = kLeftSets[symbol.PutDigit(all[0])];
  symbol.PutText(u' ');
  symbol.Put(ean::kNormalGuard, true);
  ean::PutDigits(symbol, all.substr(1, 6), sets);
  symbol.PutText(u' ');
  symbol.Put(ean::kCentreGuard, true);
  ean::PutDigits(symbol, all.substr(7), kLeftSets[0]);
  symbol.PutText(u' ');
  symbol.Put(ean::kNormalGuard, true);
}

void Bar_ean8(LinearSymbol& symbol, std::u16string_view data) {
  std::u16string digits = ean::InPlaces(data, 7);
  digits += ean::CheckDigit(digits);

  const std::u16string_view all = digits;
  symbol.PutText(u' ');
  symbol.Put(ean::kNormalGuard, true);
  ean::PutDigits(symbol, all.substr(0, 4), kLeftSets[0]);
  symbol.PutText(u' ');
  symbol.Put(ean::kCentreGuard, true);
  ean::PutDigits(symbol, all.substr(4), kLeftSets[0]);
  symbol.PutText(u' ');
  symbol.Put(ean::kNormalGuard, true);
}

}  // namespace
}  // namespace barq

int32_t ean13_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module,
                      int32_t noPriceCheck, int32_t checkMethod) {
  return barq::EncodeLinear({words, text, module}, data, checkMethod,
                            [&](barq::LinearSymbol& symbol, std::u16string_view digits) {
                              barq::Bar_ean13(symbol, digits, noPriceCheck == 0);
                            });
}

int32_t ean8_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module,
                     int32_t checkMethod) {
  return barq::EncodeLinear({words, text, module}, data, checkMethod, barq::Bar_ean8);
}
