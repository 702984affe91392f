#include "driver/ui/printer/user_locale.h"

#include <langinfo.h>

#include <clocale>

namespace thermui {
namespace {

// Returns the first byte of the item, or `missing` when the environment names a locale that is not
// installed.
char LocaleItem(int category, nl_item item, char missing) {
  const locale_t locale = newlocale(category, "", nullptr);
  if (!locale) return missing;
  const char value = *nl_langinfo_l(item, locale);
  freelocale(locale);
  return value;
}

}  // namespace

UserLocale ReadUserLocale() {
  constexpr char kMetric = 1;
  return {LocaleItem(LC_MEASUREMENT_MASK, _NL_MEASUREMENT_MEASUREMENT, kMetric) == kMetric,
          LocaleItem(LC_NUMERIC_MASK, RADIXCHAR, '.') == ',' ? u',' : u'.'};
}

}  // namespace thermui
