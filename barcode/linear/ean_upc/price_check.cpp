#include "barcode/linear/ean_upc/price_check.h"

#include <algorithm>

#include "barcode/frame/data_text.h"

namespace barq::ean {
namespace {

// The weighted values of the digits 0 to 9. The names are those of the weights in the GS1 rules.
constexpr int k2Minus[] = {0, 2, 4, 6, 8, 9, 1, 3, 5, 7};
constexpr int k3[] = {0, 3, 6, 9, 2, 5, 8, 1, 4, 7};
constexpr int k5Plus[] = {0, 5, 1, 6, 2, 7, 3, 8, 4, 9};
constexpr int k5Minus[] = {0, 5, 9, 4, 8, 3, 7, 2, 6, 1};

}  // namespace

char16_t PriceCheckDigit(std::u16string_view price) {
  const auto digit = [&](size_t place) { return std::max(0, isunidigit(price[place])); };
  if (price.size() == 4) {
    const int sum = k2Minus[digit(0)] + k2Minus[digit(1)] + k3[digit(2)] + k5Minus[digit(3)];
    return static_cast<char16_t>(u'0' + 3 * sum % 10);
  }
  const int sum = k5Plus[digit(0)] + k2Minus[digit(1)] + k5Minus[digit(2)] + k5Plus[digit(3)] +
                  k2Minus[digit(4)];
  const int rest = (10 - sum % 10) % 10;
  return static_cast<char16_t>(u'0' + (std::find(k5Minus, k5Minus + 10, rest) - k5Minus));
}

}  // namespace barq::ean
