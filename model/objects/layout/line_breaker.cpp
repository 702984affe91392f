#include "model/objects/layout/line_breaker.h"

namespace orv {
namespace {

// Where the remainder of a line begins in the source.
struct TCut {
  qsizetype At = 0;
  bool NeedsHyphen = false;
};

bool IsLetter(const TTextChar& c) {
  return QChar::isLetter(c.Code) && !QChar::requiresSurrogates(c.Code);
}

class TLineBreaker {
 public:
  TLineBreaker(TFormattedText& text, const TWrapping& wrapping) : FText(text), FWrapping(wrapping) {
    const TGlyph* const hyphen = text.MakeChar(u'-', wrapping.Style).Glyph;
    FLimit = std::max(0.0, std::round(wrapping.MaxWidth) - (hyphen ? hyphen->Advance : 0));
  }

  // Reads no further than the first word that does not fit. A cut leaves something on the line.
  TCut CheckTextWidth(qsizetype begin, qsizetype end) {
    FLineWidth = 0;
    FFirstInk.reset();
    TCut cut{end};
    const QStringView source = FText.Source();
    TzelLexer::SplitIntoWords2(source.sliced(begin, end - begin), [&](QStringView word) {
      const qsizetype start = word.begin() - source.begin();
      const std::span<const TTextChar> chars = FText.Chars(start, start + word.size());
      if (!Fits(chars)) {
        if (FWrapping.DoNotHyphenate || FWrapping.Dictionary)
          cut = CutAt(start, word.size(), chars);
        return false;
      }
      Accept(chars);
      return true;
    });
    return cut;
  }

 private:
  double WidthOf(std::span<const TTextChar> chars) const {
    double width = 0;
    for (const TTextChar& c : chars) width += c.Glyph->Advance + FWrapping.Tracking;
    return width;
  }
  bool Fits(std::span<const TTextChar> chars) const { return FLineWidth + WidthOf(chars) < FLimit; }
  void Accept(std::span<const TTextChar> chars) {
    FLineWidth += WidthOf(chars);
    if (!FFirstInk && !chars.empty() && chars.front().Code != u' ')
      FFirstInk = chars.front().Offset;
  }

  // How many of the word's characters may stay on the line, in rising order.
  std::vector<size_t> HyphenationPoints(std::span<const TTextChar> word) const {
    if (FWrapping.DoNotHyphenate) return {};
    const auto first = std::ranges::find_if(word, IsLetter);
    QString bare;
    for (auto c = first; c != word.end() && IsLetter(*c); ++c) bare += QChar(c->Code);
    std::vector<size_t> points;
    for (const qsizetype length : FWrapping.Dictionary->Hyphenate(bare)) {
      const auto rest = first + length;
      // Two letters may stand for one of the source, which stays whole.
      if (rest->Offset != std::prev(rest)->Offset) points.push_back(rest - word.begin());
    }
    return points;
  }

  TCut CutAt(qsizetype start, qsizetype size, std::span<const TTextChar> word) const {
    const std::vector<size_t> points = HyphenationPoints(word);
    if (points.empty()) return {FFirstInk ? start : start + size};
    const auto tooWide =
        std::ranges::partition_point(points, [&](size_t count) { return Fits(word.first(count)); });
    if (tooWide != points.begin()) return {word[*(tooWide - 1)].Offset, true};
    if (!FFirstInk) return {word[points.front()].Offset};
    // The mark before the word goes with it, unless the line has nothing else.
    return {*FFirstInk < start - 1 ? start - 1 : start};
  }

  const TFormattedText& FText;
  const TWrapping& FWrapping;
  double FLimit;  // leaves room for a hyphen
  double FLineWidth = 0;
  std::optional<qsizetype> FFirstInk;  // where the first accepted word that shows begins
};

}  // namespace

TLineSpans BreakLines(TFormattedText& text, const std::optional<TWrapping>& wrapping) {
  std::optional<TLineBreaker> breaker;
  if (wrapping) breaker.emplace(text, *wrapping);
  const auto isBlank = [&](qsizetype at) { return text.Source()[at] <= u' '; };
  TLineSpans lines;
  qsizetype begin = 0;
  qsizetype end = text.EndOfLine(0);
  while (true) {
    const TCut cut = breaker ? breaker->CheckTextWidth(begin, end) : TCut{end};
    TLineSpan& line = lines.emplace_back(TLineSpan{begin, cut.At, cut.NeedsHyphen});
    while (cut.At < end && line.End > begin && isBlank(line.End - 1)) --line.End;
    begin = cut.At;
    while (begin < end && isBlank(begin)) ++begin;

    const bool hasRemainder = begin < end && !text.Chars(begin, end).empty();
    if (end == text.Source().size()) {
      if (hasRemainder) continue;
      return lines;
    }
    if (hasRemainder) {
      text.JoinLines(end);
    } else {
      begin = end + 1;
    }
    end = text.EndOfLine(end + 1);
  }
}

}  // namespace orv
