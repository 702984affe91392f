#include "plugins/designer/character_map/character_filters.h"

#include <unicode/uchar.h>

#include <algorithm>

#include "common/text/escapes.h"
#include "common/text/translate.h"

namespace orv {
namespace {

// Returns the number of a block's filter. The two Latin blocks have the same numbers as in ICU. The
// other numbers are shifted, so that they differ from those of our own filters.
int FilterOf(UBlockCode block) {
  return block <= UBLOCK_LATIN_1_SUPPLEMENT ? block : kBarcodeCodesFilter + block;
}

std::string NameOf(UBlockCode block) {
  if (block == UBLOCK_LATIN_1_SUPPLEMENT) return "Latin-1 Supplement";
  std::string name = u_getPropertyValueName(UCHAR_BLOCK, block, U_LONG_PROPERTY_NAME);
  std::ranges::replace(name, '_', ' ');
  return name;
}

std::vector<TCharFilter> ListFilters() {
  std::vector<TCharFilter> filters{{kAllCharsFilter, N_("All other characters"), 0x100, 0xFFFF},
                                   {kBarcodeCodesFilter, N_("Barcode special codes"),
                                    kFirstFunctionCharacter, kLastFunctionCharacter}};
  // All Unicode blocks begin and end at multiples of 16.
  for (int first = 0; first <= 0xFFFF; first += 16) {
    const UBlockCode block = ublock_getCode(first);
    if (block == UBLOCK_NO_BLOCK) continue;
    if (filters.back().Value != FilterOf(block))
      filters.push_back({FilterOf(block), NameOf(block), static_cast<char16_t>(first), 0});
    filters.back().Last = static_cast<char16_t>(first + 15);
  }
  return filters;
}

}  // namespace

const std::vector<TCharFilter>& CharFilters() {
  static const std::vector<TCharFilter> filters = ListFilters();
  return filters;
}

const TCharFilter* FindCharFilter(int value) {
  const auto found = std::ranges::find(CharFilters(), value, &TCharFilter::Value);
  return found == CharFilters().end() ? nullptr : &*found;
}

}  // namespace orv
