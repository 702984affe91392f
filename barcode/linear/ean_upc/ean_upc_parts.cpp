#include "barcode/linear/ean_upc/ean_upc_parts.h"

#include "barcode/frame/data_text.h"

namespace barq::ean {
namespace {

constexpr uint32_t kSetA[] = {3211, 2221, 2122, 1411, 1132, 1231, 1114, 1312, 1213, 3112};
constexpr uint32_t kSetB[] = {1123, 1222, 2212, 1141, 2311, 1321, 4111, 2131, 3121, 2113};

}  // namespace

std::u16string InPlaces(std::u16string_view data, size_t places) {
  std::u16string digits(places - std::min(places, data.size()), u'0');
  return digits.append(data.substr(0, places));
}

char16_t CheckDigit(std::u16string_view digits) {
  int sum = 0;
  int weight = 3;
  for (auto digit = digits.rbegin(); digit != digits.rend(); ++digit) {
    sum += weight * std::max(0, isunidigit(*digit));
    weight = 4 - weight;
  }
  return static_cast<char16_t>(u'0' + (10 - sum % 10) % 10);
}

void PutDigit(LinearSymbol& symbol, char16_t digit, char set) {
  PutBars(symbol, symbol.PutDigit(digit), set);
}

void PutDigits(LinearSymbol& symbol, std::u16string_view digits, std::string_view sets) {
  for (size_t i = 0; i < digits.size(); ++i) PutDigit(symbol, digits[i], sets[i]);
}

void PutBars(LinearSymbol& symbol, int value, char set, bool guardBars) {
  symbol.Put(set == 'A' ? kSetA[value] : kSetB[value], guardBars);
}

int PutOuterText(LinearSymbol& symbol, char16_t digit, bool extended) {
  constexpr char16_t kSubscriptZero = 0x2080;
  const int value = isunidigit(digit);
  if (!extended || value < 0) return symbol.PutDigit(digit);
  symbol.PutText(static_cast<char16_t>(kSubscriptZero + value));
  return value;
}

}  // namespace barq::ean
