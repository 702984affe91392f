#include "plugins/designer/character_map/character_info.h"

#include <unicode/uchar.h>

#include "common/text/escapes.h"
#include "common/text/translate.h"
#include "plugins/designer/character_map/character_filters.h"

namespace orv {
namespace {

using TFlags = std::initializer_list<std::pair<const char*, bool>>;

QString InfoLine(const char* label, TFlags flags) {
  QStringList names;
  for (const auto& [name, isSet] : flags) {
    if (isSet) names += Tr(name).trimmed();
  }
  return Tr(label) + u' ' + names.join(u", ");
}

bool IsIn(char16_t c, uint32_t categories) {
  return (U_GET_GC_MASK(c) & categories) != 0;
}

QString TypeLine(char16_t c) {
  return InfoLine(N_("Character Type:"),
                  {{N_("UPPER CASE"), u_isupper(c)},
                   {N_("LOWER CASE"), u_islower(c)},
                   {N_("DIGIT"), u_isdigit(c)},
                   {N_("SPACE"), u_isspace(c)},
                   {N_("PUNCTUATION"), IsIn(c, U_GC_P_MASK | U_GC_S_MASK)},
                   {N_("CONTROL"), u_iscntrl(c)},
                   {N_("BLANK"), u_isblank(c)},
                   {N_("HEX DIGIT"), u_hasBinaryProperty(c, UCHAR_HEX_DIGIT)},
                   {N_("ALPHA"), u_isalpha(c)}});
}

QString LayoutLine(char16_t c) {
  const UCharDirection d = u_charDirection(c);
  return InfoLine(N_("Bidirectional Layout:"),
                  {{N_("LEFT TO RIGHT"), d == U_LEFT_TO_RIGHT},
                   {N_("RIGHT TO LEFT"), d == U_RIGHT_TO_LEFT || d == U_RIGHT_TO_LEFT_ARABIC},
                   {N_("EUROPEAN NUMBER"), d == U_EUROPEAN_NUMBER},
                   {N_("EUROPEAN SEPARATOR"), d == U_EUROPEAN_NUMBER_SEPARATOR},
                   {N_("EUROPEAN TERMINATOR"), d == U_EUROPEAN_NUMBER_TERMINATOR},
                   {N_("ARABIC NUMBER"), d == U_ARABIC_NUMBER},
                   {N_("COMMON SEPARATOR"), d == U_COMMON_NUMBER_SEPARATOR},
                   {N_("BLOCK SEPARATOR"), d == U_BLOCK_SEPARATOR},
                   {N_("SEGMENT SEPARATOR"), d == U_SEGMENT_SEPARATOR},
                   {N_("WHITESPACE"), d == U_WHITE_SPACE_NEUTRAL},
                   {N_("OTHER NEUTRAL"), d == U_OTHER_NEUTRAL}});
}

QString ProcessingLine(char16_t c) {
  const int width = u_getIntPropertyValue(c, UCHAR_EAST_ASIAN_WIDTH);
  const int syllabic = u_getIntPropertyValue(c, UCHAR_INDIC_SYLLABIC_CATEGORY);
  return InfoLine(N_("Text Processing:"),
                  {{N_("NON SPACING"), IsIn(c, U_GC_MN_MASK | U_GC_ME_MASK)},
                   {N_("DIACRITIC "), u_hasBinaryProperty(c, UCHAR_DIACRITIC)},
                   {N_("VOWELMARK"), syllabic == U_INSC_VOWEL_DEPENDENT},
                   {N_("SYMBOL"), IsIn(c, U_GC_S_MASK)},
                   {N_("HIRAGANA"), ublock_getCode(c) == UBLOCK_HIRAGANA},
                   {N_("HALFWIDTH"), width == U_EA_HALFWIDTH || width == U_EA_NARROW},
                   {N_("FULLWIDTH"), width == U_EA_FULLWIDTH || width == U_EA_WIDE},
                   {N_("IDEOGRAPH"), u_hasBinaryProperty(c, UCHAR_IDEOGRAPHIC)},
                   {N_("KASHIDA"), c == 0x0640},
                   {N_("ALPHA"), u_isalpha(c)}});
}

}  // namespace

const char* SymbolName(char16_t c) {
  if (c <= u' ') return cstASCIISymbols[c];
  const bool isBarcodeCode = c >= kFirstFunctionCharacter && c <= kLastFunctionCharacter;
  return isBarcodeCode ? cstASCIISymbols[c - kFirstFunctionCharacter + u' ' + 1] : nullptr;
}

QString EscapeOf(char16_t c) {
  if (c != u' ' && SymbolName(c)) return QString::asprintf("[U:%s]", SymbolName(c));
  return QString::asprintf("[U:$%.4x]", c);
}

QStringList CharacterInfo(char16_t c) {
  return {TypeLine(c), LayoutLine(c), ProcessingLine(c),
          QString::asprintf(gettext("Keyboard Code: U+%.4x, Alt+%.4d"), c, c)};
}

}  // namespace orv
