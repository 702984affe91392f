// The entry points for add-ons of two and five digits, which are placed beside EAN and UPC symbols.
#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/linear/ean_upc/ean_upc_parts.h"

namespace barq {
namespace {

constexpr std::string_view kSetsOfTwo[] = {"AA", "AB", "BA", "BB"};
constexpr std::string_view kSetsOfFive[] = {"BBAAA", "BABAA", "BAABA", "BAAAB", "ABBAA",
                                            "AABBA", "AAABB", "ABABA", "ABAAB", "AABAB"};

int ValueAt(std::u16string_view digits, size_t place) {
  return std::max(0, isunidigit(digits[place]));
}

void PutSymbol(LinearSymbol& symbol, std::u16string_view digits, std::string_view sets) {
  symbol.Put(ean::kAddOnStart);
  for (size_t i = 0; i < digits.size(); ++i) {
    if (i > 0) symbol.Put(ean::kDelineator);
    ean::PutDigit(symbol, digits[i], sets[i]);
  }
}

void Bar_add2(LinearSymbol& symbol, std::u16string_view data) {
  if (data.empty()) symbol.Fail();
  const std::u16string digits = ean::InPlaces(data, 2);
  PutSymbol(symbol, digits, kSetsOfTwo[(10 * ValueAt(digits, 0) + ValueAt(digits, 1)) % 4]);
}

void Bar_add5(LinearSymbol& symbol, std::u16string_view data) {
  const std::u16string digits = ean::InPlaces(data, 5);
  int check = 0;
  for (size_t i = 0; i < 5; ++i) check += (i % 2 == 0 ? 3 : 9) * ValueAt(digits, i);
  PutSymbol(symbol, digits, kSetsOfFive[check % 10]);
}

}  // namespace
}  // namespace barq

int32_t add2_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module) {
  return barq::EncodeLinear({words, text, module}, data, barq::kNoCheck, barq::Bar_add2);
}

int32_t add5_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module) {
  return barq::EncodeLinear({words, text, module}, data, barq::kNoCheck, barq::Bar_add5);
}
