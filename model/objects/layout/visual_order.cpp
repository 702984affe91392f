#include "model/objects/layout/visual_order.h"

#include <unicode/ubidi.h>
#include <unicode/uchar.h>
#include <unicode/ushape.h>

#include "model/document/text/text_helper.h"

namespace orv {
namespace {

// Returns one UTF-16 unit for each character, as ICU's functions need it. Characters that take two
// units are replaced by one without a direction.
std::u16string UnitsOf(std::span<const TTextChar> chars) {
  constexpr char16_t kNeutral = u'\uFFFC';
  std::u16string units;
  for (const TTextChar& c : chars)
    units += QChar::requiresSurrogates(c.Code) ? kNeutral : static_cast<char16_t>(c.Code);
  return units;
}

void Replace(TTextChar& c, char32_t code, TFormattedText& text) {
  c.Code = code;
  c.Glyph = text.MakeChar(code, c.Style).Glyph;
}

// Replaces Arabic letters by their joined forms, if the font contains all of them.
void JoinArabic(std::vector<TTextChar>& chars, std::u16string& units, TFormattedText& text) {
  std::u16string forms(units.size(), u'\0');
  UErrorCode error = U_ZERO_ERROR;
  const auto size = static_cast<int32_t>(units.size());
  u_shapeArabic(units.data(), size, forms.data(), size,
                U_SHAPE_LETTERS_SHAPE | U_SHAPE_LENGTH_FIXED_SPACES_NEAR, &error);
  if (U_FAILURE(error)) return;

  std::vector<TTextChar> joined;
  std::u16string joinedUnits;
  for (size_t i = 0; i < chars.size(); ++i) {
    const bool isMark = u_charType(units[i]) == U_NON_SPACING_MARK;
    const char16_t form = isMark ? units[i] : forms[i];
    // The letters lam and alef are joined to one form. ICU fills the free place with a blank.
    if (form == u' ' && units[i] != u' ') continue;
    TTextChar& c = joined.emplace_back(chars[i]);
    joinedUnits += form;
    if (form == units[i]) continue;
    if (!text.HasCharacter(form, c.Style)) return;
    Replace(c, form, text);
  }
  chars = std::move(joined);
  units = std::move(joinedUnits);
}

}  // namespace

std::vector<TTextChar> InVisualOrder(std::vector<TTextChar> chars, QStringView line,
                                     TFormattedText& text) {
  std::u16string units = UnitsOf(chars);
  JoinArabic(chars, units, text);

  const std::unique_ptr<UBiDi, decltype(&ubidi_close)> bidi(ubidi_open(), ubidi_close);
  std::vector<int32_t> order(chars.size());
  UErrorCode error = U_ZERO_ERROR;
  ubidi_setPara(bidi.get(), units.data(), static_cast<int32_t>(units.size()),
                TzelTextHelper::IsRightToLeftString(line) ? UBIDI_DEFAULT_RTL : UBIDI_LTR, nullptr,
                &error);
  ubidi_getVisualMap(bidi.get(), order.data(), &error);
  if (U_FAILURE(error)) return chars;

  std::vector<TTextChar> ordered;
  ordered.reserve(chars.size());
  for (const int32_t index : order) {
    TTextChar& c = ordered.emplace_back(chars[index]);
    const bool isLeftward = ubidi_getLevelAt(bidi.get(), index) % 2 != 0;
    const char32_t mirrored = isLeftward ? u_charMirror(static_cast<UChar32>(c.Code)) : c.Code;
    if (mirrored != c.Code) Replace(c, mirrored, text);
  }
  return ordered;
}

}  // namespace orv
