#include "model/objects/layout/line_breaker.h"

#include "model/objects/layout/line_cuts.h"

namespace orv {
namespace {

// The place in the source text at which the next line begins.
struct TCut {
  qsizetype At = 0;
  bool NeedsHyphen = false;
};

bool IsLetter(const TTextChar& c) {
  return QChar::isLetter(c.Code) && !QChar::requiresSurrogates(c.Code);
}

// A word as returned by the lexer, with the blank or punctuation mark behind it.
struct TWord {
  qsizetype Start;  // position in the source text
  std::span<const TTextChar> Chars;
};

class TLineBreaker {
 public:
  TLineBreaker(TFormattedText& text, const TWrapping& wrapping)
      : FText(text), FWrapping(wrapping), FChars(text.Chars(0, text.Source().size())) {
    const TGlyph* const hyphen = text.MakeChar(u'-', wrapping.Style).Glyph;
    FLimit = std::max(0.0, std::round(wrapping.MaxWidth) - (hyphen ? hyphen->Advance : 0));
  }

  // Returns the place at which the line has to end. Reads only up to the first possible place
  // behind the maximum width. The line is never empty.
  TCut CheckTextWidth(qsizetype begin, qsizetype end) {
    FLineWidth = 0;
    FWords.clear();
    std::optional<TCut> cut;
    bool isTooWide = false;
    const QStringView source = FText.Source();
    TzelLexer::SplitIntoWords2(source.sliced(begin, end - begin), [&](QStringView part) {
      const qsizetype start = part.begin() - source.begin();
      const TWord word{start, FText.Chars(start, start + part.size())};
      // Blanks at the end of a line are invisible, so they need no room.
      if (!IsBlank(word.Chars)) {
        if (isTooWide) {
          cut = CutBefore(word);
        } else if (!Fits(word.Chars)) {
          if (!FWrapping.DoNotHyphenate && !FWrapping.Dictionary) return false;
          cut = CutAt(word);
          isTooWide = true;
        }
        FWords.push_back(word);
      }
      FLineWidth += WidthOf(word.Chars);
      return !cut;
    });
    return cut.value_or(TCut{end});
  }

 private:
  using TChars = std::span<const TTextChar>;

  static bool IsBlank(TChars chars) {
    return std::ranges::all_of(
        chars, [](char32_t code) { return code == u' '; }, &TTextChar::Code);
  }
  double WidthOf(TChars chars) const {
    double width = 0;
    for (const TTextChar& c : chars) width += c.Glyph->Advance + FWrapping.Tracking;
    return width;
  }
  bool Fits(TChars chars) const { return FLineWidth + WidthOf(chars) < FLimit; }

  // Created on first use, because only texts that are too wide need it.
  TLineCuts& Cuts() {
    if (!FCuts) FCuts.emplace(FChars);
    return *FCuts;
  }
  qsizetype PlaceOf(const TWord& word) const { return word.Chars.data() - FChars.data(); }

  // Returns the possible places for a hyphen as numbers of characters before it, in ascending
  // order.
  std::vector<size_t> HyphenationPoints(const TWord& word) {
    if (FWrapping.DoNotHyphenate || Cuts().IsInAddress(PlaceOf(word))) return {};
    const auto first = std::ranges::find_if(word.Chars, IsLetter);
    QString bare;
    for (auto c = first; c != word.Chars.end() && IsLetter(*c); ++c) bare += QChar(c->Code);
    std::vector<size_t> points;
    for (const qsizetype length : FWrapping.Dictionary->Hyphenate(bare)) {
      const auto rest = first + length;
      // Do not divide two letters that stand for a single one in the source text, such as "SS" for
      // "ß".
      if (rest->Offset != std::prev(rest)->Offset) points.push_back(rest - word.Chars.begin());
    }
    return points;
  }
  // Returns the possible line breaks in a word of a script without blanks, as numbers of characters
  // before them in ascending order. Only the last one may exceed the maximum width.
  std::vector<size_t> PlacesWithin(const TWord& word) {
    std::vector<size_t> points;
    for (qsizetype place = Cuts().Behind(PlaceOf(word));
         place < PlaceOf(word) + std::ssize(word.Chars); place = Cuts().Behind(place)) {
      points.push_back(place - PlaceOf(word));
      if (!Fits(word.Chars.first(points.back()))) break;
    }
    return points;
  }

  // Returns the line break for the first word that is too wide, or std::nullopt if no line break is
  // possible yet.
  std::optional<TCut> CutAt(const TWord& word) {
    Cuts().BeginLine(PlaceOf(FWords.empty() ? word : FWords.front()));
    const bool hasNoBlanks = TLineCuts::HasNoBlanks(word.Chars);
    const std::vector<size_t> points = hasNoBlanks ? PlacesWithin(word) : HyphenationPoints(word);
    const auto tooWide = std::ranges::partition_point(
        points, [&](size_t count) { return Fits(word.Chars.first(count)); });
    if (tooWide != points.begin()) return TCut{word.Chars[*(tooWide - 1)].Offset, !hasNoBlanks};
    if (const auto cut = LastCut(word, &TLineBreaker::AllowedCut)) return cut;
    if (const auto cut = LastCut(word, &TLineBreaker::CutBehindMark)) return cut;
    return points.empty() ? std::nullopt : std::optional(TCut{word.Chars[points.front()].Offset});
  }

  using TFindCut = std::optional<TCut> (TLineBreaker::*)(const TWord& word);

  // Returns the line break before this word, or else before the last possible earlier one. The
  // first word always stays on the line.
  std::optional<TCut> LastCut(const TWord& word, TFindCut find) {
    if (FWords.empty()) return std::nullopt;
    std::optional<TCut> cut = (this->*find)(word);
    for (size_t i = FWords.size() - 1; !cut && i > 0; --i) cut = (this->*find)(FWords[i]);
    return cut;
  }
  std::optional<TCut> CutBefore(const TWord& word) {
    const std::optional<TCut> cut = AllowedCut(word);
    return cut ? cut : CutBehindMark(word);
  }
  std::optional<TCut> AllowedCut(const TWord& word) {
    const bool isDivided = FText.Source()[word.Start - 1] == kSoftHyphen;
    if (!isDivided && !Cuts().Allows(PlaceOf(word))) return std::nullopt;
    return TCut{word.Start, isDivided};
  }
  std::optional<TCut> CutBehindMark(const TWord& word) {
    const std::optional<qsizetype> place = Cuts().BehindMark(PlaceOf(word));
    if (!place || *place == PlaceOf(FWords.front())) return std::nullopt;
    return TCut{*place == PlaceOf(word) ? word.Start : FChars[*place].Offset};
  }

  const TFormattedText& FText;
  const TWrapping& FWrapping;
  const TChars FChars;  // the characters of the whole text
  std::optional<TLineCuts> FCuts;
  double FLimit;  // the maximum width, less room for a hyphen
  double FLineWidth = 0;
  std::vector<TWord> FWords;  // the visible words of the line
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
