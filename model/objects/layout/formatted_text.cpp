#include "model/objects/layout/formatted_text.h"

#include <unicode/uchar.h>

namespace orv {
namespace {

char32_t InCase(char32_t code, TzelTextCase textCase) {
  if (textCase == TzelTextCase::TzeltcToUpper) return QChar::toUpper(code);
  return textCase == TzelTextCase::TzeltcToLower ? QChar::toLower(code) : code;
}

}  // namespace

TFormattedText::TFormattedText(const TzelLexer& lexer, const QString& fontName, TFontStyles style)
    : FSource(lexer.Data()), FFontName(fontName) {
  FChars.reserve(FSource.size());
  TzelTextFormatting formatting{.Style = style};
  qsizetype begin = 0;
  for (const TzelLexerTag& tag : lexer.LexerTags()) {
    Append(begin, tag.Offset, formatting);
    formatting = tag.After;
    begin = tag.Offset + tag.Tag.size();
  }
  Append(begin, FSource.size(), formatting);
}

void TFormattedText::Append(qsizetype begin, qsizetype end, const TzelTextFormatting& formatting) {
  if (begin == end) return;
  const QStringView source = FSource;
  TGlyphCache& face = FaceOf(formatting.Style);
  for (qsizetype at = begin; at < end; ++at) {
    const qsizetype offset = at;
    char32_t code = source[at].unicode();
    if (source[at].isHighSurrogate() && at + 1 < end && source[at + 1].isLowSurrogate())
      code = QChar::surrogateToUcs4(source[offset], source[++at]);
    if (code == kSoftHyphen) continue;
    // A line feed is only visible where two lines are joined. There it becomes a blank.
    if (code == u'\n') code = u' ';
    // The capital form of "ß" is "SS".
    const bool isDoubled = code == U'ß' && formatting.TextCase == TzelTextCase::TzeltcToUpper;
    code = isDoubled ? U'S' : InCase(code, formatting.TextCase);
    const TGlyph* const glyph = face.Find(code);
    // Characters such as the word joiner are always invisible, so a font need not contain them.
    if (glyph && glyph->IsMissing &&
        u_hasBinaryProperty(static_cast<UChar32>(code), UCHAR_DEFAULT_IGNORABLE_CODE_POINT))
      continue;
    for (int times = glyph ? 1 + isDoubled : 0; times > 0; --times)
      FChars.push_back({code, offset, formatting.Style, formatting.Color, glyph});
  }
}

TGlyphCache& TFormattedText::FaceOf(TFontStyles style) {
  const TFontStyles faceStyle = style * TFontStyles{TFontStyle::fsBold, TFontStyle::fsItalic};
  TGlyphCache*& face = FFaces[faceStyle.Bits()];
  if (!face) face = &TGlyphCache::Of(FFontName, faceStyle);
  return *face;
}

std::span<const TTextChar> TFormattedText::Chars(qsizetype begin, qsizetype end) const {
  if (begin == 0 && end == FSource.size()) return FChars;
  return {std::ranges::lower_bound(FChars, begin, {}, &TTextChar::Offset),
          std::ranges::lower_bound(FChars, end, {}, &TTextChar::Offset)};
}

QString TFormattedText::MissingCharacters() const {
  QString missing;
  for (const TTextChar& c : FChars) {
    if (!c.Glyph->IsMissing) continue;
    const QString character = QString::fromUcs4(&c.Code, 1);
    if (!missing.contains(character)) missing += character;
  }
  return missing;
}

qsizetype TFormattedText::EndOfLine(qsizetype from) const {
  const qsizetype end = FSource.indexOf(u'\n', from);
  return end < 0 ? FSource.size() : end;
}

}  // namespace orv
