#include "platform/names.h"

#include <locale.h>
#include <wctype.h>

#include <algorithm>

#include "base/ascii.h"

namespace platform {
namespace {

char16_t Fold(char16_t letter) {
  if (letter < 0x80) return base::ToLower(letter);
  // Independent of the program's locale, so that stored names sort the same for everybody.
  static const locale_t kLocale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  return kLocale ? static_cast<char16_t>(towlower_l(letter, kLocale)) : letter;
}

}  // namespace

std::u16string FoldName(std::u16string_view name) {
  std::u16string folded(name);
  std::transform(folded.begin(), folded.end(), folded.begin(), Fold);
  return folded;
}

bool SameName(std::u16string_view a, std::u16string_view b) {
  return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                    [](char16_t x, char16_t y) { return x == y || Fold(x) == Fold(y); });
}

bool IsStorableName(std::u16string_view name) {
  constexpr size_t kLongest = 220;
  return !name.empty() && name.size() <= kLongest &&
         std::none_of(name.begin(), name.end(), [](char16_t c) { return c < u' ' || c == u'\\'; });
}

}  // namespace platform
