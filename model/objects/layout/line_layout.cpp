#include "model/objects/layout/line_layout.h"

#include "common/computer/computer_cache.h"
#include "drawing/fonts/font_reference.h"
#include "model/document/text/text_helper.h"
#include "model/objects/layout/visual_order.h"

namespace orv {
namespace {

constexpr double kUnderlineDepth = 0.3;  // relative to the font's descent

class TTypesetter {
 public:
  TTypesetter(const TzelLexer& lexer, const TTextSetting& setting)
      : FText(lexer, setting.FontName, setting.Style),
        FSetting(setting),
        FFont(TzelFontRef::GetRefFontMetrics(setting.FontName)),
        FFactor(FFont.CoordinatesFactor(setting.Height)),
        FTracking(FFont.EMSizedTracking(setting.Height, setting.Tracking)) {}

  TLineLayouts Lines() {
    const double pitch = FFont.tmAscent + FFont.tmDescent + FFont.tmExternalLeading;
    const double distance = (pitch + RoundToEven(pitch / 100 * FSetting.LineSpacing)) * FFactor;
    const double factorX = FFactor * FSetting.Squeeze / 100;
    TLineLayouts lines;
    for (const TLineSpan& span : BreakLines(FText, Wrapping())) {
      const double baseLine = distance * static_cast<double>(lines.size());
      TLineLayout& line = lines.emplace_back(SetLine(span));
      const double anchor = line.Box.Left + line.Box.Width() * FSetting.Anchor;
      line.Scaling = {factorX, FFactor, {-anchor * factorX, baseLine}};
    }
    return lines;
  }

 private:
  std::optional<TWrapping> Wrapping() const {
    if (FSetting.MaxWidth == 0) return std::nullopt;
    // Uses the rounded squeeze, because that is what documents store. So the text has the same line
    // breaks after loading.
    const double squeeze = RoundToEven(FSetting.Squeeze) / 100.0;
    TWrapping wrapping{FSetting.MaxWidth * CoordsPixelsPerMMConvertValue / FFactor / squeeze,
                       FTracking, FSetting.Style, FSetting.DoNotHyphenate};
    if (!FSetting.DoNotHyphenate) {
      wrapping.Dictionary = GetHunspell(TzelUtils::ComputerCacheInfos.DictionariesPath)
                                .FindAndLoadHyphenDictionary(FSetting.Language);
    }
    return wrapping;
  }

  TLineLayout SetLine(const TLineSpan& span) {
    TLineLayout line;
    line.Text = FText.Source().mid(span.Begin, span.End - span.Begin).remove(kSoftHyphen);
    const std::span<const TTextChar> source = FText.Chars(span.Begin, span.End);
    const bool isReordered = TzelTextHelper::IsReordered(line.Text);
    if (!source.empty() && !span.EndsWithHyphen && !isReordered) {
      PlaceChars(source, line);
      return line;
    }
    std::vector<TTextChar> chars(source.begin(), source.end());
    if (span.EndsWithHyphen) {
      line.Text += u'-';
      chars.push_back(FText.MakeChar(u'-', source.back().Style, source.back().Color));
    }
    if (chars.empty()) chars.push_back(FText.MakeChar(u' ', {}));
    std::erase_if(chars, [](const TTextChar& c) { return !c.Glyph; });
    if (isReordered) chars = InVisualOrder(std::move(chars), line.Text, FText);
    PlaceChars(chars, line);
    return line;
  }

  void PlaceChars(std::span<const TTextChar> chars, TLineLayout& line) const {
    const int underlineY = RoundToEven(FFont.tmDescent * kUnderlineDepth);
    bool wasUnderlined = false;
    double x = 0;
    TRectF box;
    line.Chars.reserve(chars.size());
    for (size_t i = 0; i < chars.size(); ++i) {
      const TTextChar& c = chars[i];
      const TRectF ink = c.Glyph->Bounds.Moved(static_cast<float>(x), 0);
      box = ink.United(i == 0 ? ink : box);
      line.Chars.push_back({c.Glyph, c.Color, x});

      const bool isUnderlined = c.Style.Contains(TFontStyle::fsUnderline);
      if (isUnderlined && !wasUnderlined)
        line.Underlines.emplace_back(TPointF(x, underlineY), TPointF());
      wasUnderlined = isUnderlined;
      x += c.Glyph->Advance + FTracking + (i + 1 < chars.size() ? Kerning(c, chars[i + 1]) : 0);
      if (isUnderlined) line.Underlines.back().second = {x, underlineY};
    }
    if (wasUnderlined) line.Underlines.back().second.x = box.Right;
    for (const auto& [from, to] : line.Underlines) box = box.United(from).United(to);
    line.Box = box;
  }

  int Kerning(const TTextChar& first, const TTextChar& next) const {
    if (!FSetting.Kerning || QChar::requiresSurrogates(std::max(first.Code, next.Code))) return 0;
    return FFont.Kerning.ValueOf(static_cast<char16_t>(first.Code),
                                 static_cast<char16_t>(next.Code));
  }

  TFormattedText FText;
  const TTextSetting& FSetting;
  const TzelRefFontInfo& FFont;
  double FFactor;    // internal units per font unit
  double FTracking;  // in font units
};

}  // namespace

TLineLayouts LayOutText(const TzelLexer& lexer, const TTextSetting& setting) {
  return TTypesetter(lexer, setting).Lines();
}

}  // namespace orv
