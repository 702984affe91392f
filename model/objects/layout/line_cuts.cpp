#include "model/objects/layout/line_cuts.h"

#include <unicode/ubrk.h>
#include <unicode/uchar.h>

#include <QRegularExpression>

#include "base/one_of.h"

namespace orv {
namespace {

// Returns the iterator for line breaks. All texts share it, because creating one takes longer than
// laying out a text.
UBreakIterator* LineIterator() {
  static const std::unique_ptr<UBreakIterator, decltype(&ubrk_close)> iterator(
      [] {
        UErrorCode error = U_ZERO_ERROR;
        return ubrk_open(UBRK_LINE, "", nullptr, 0, &error);
      }(),
      ubrk_close);
  return iterator.get();
}

bool IsMark(char16_t c) {
  return QChar::isPunct(c) || QChar::category(c) == QChar::Symbol_Math;
}

bool IsOpening(char16_t c) {
  return base::IsOneOf(QChar::category(c), QChar::Punctuation_Open,
                       QChar::Punctuation_InitialQuote);
}

// Returns whether the mark belongs to the word or number behind it, such as a minus sign.
bool OpensWord(QStringView text, qsizetype mark) {
  const char16_t c = text[mark].unicode();
  if (IsOpening(c)) return true;
  const bool isSign =
      base::IsOneOf(QChar::category(c), QChar::Punctuation_Dash, QChar::Symbol_Math) ||
      base::IsOneOf(c, u'"', u'\'');
  return isSign && (mark == 0 || text[mark - 1] == u' ');
}

// Returns whether the punctuation mark belongs to a number. "0,5" and "31.12.2026" are single
// numbers, but "10001,10002" are two.
bool IsInNumber(QStringView text, qsizetype mark) {
  constexpr qsizetype kLongGroup = 4;
  const auto countDigits = [](auto begin, auto end) {
    return std::find_if_not(begin, end, [](QChar c) { return c.isDigit(); }) - begin;
  };
  const QStringView before = text.first(mark);
  const QStringView behind = text.sliced(mark + 1);
  const qsizetype fewer = std::min(countDigits(before.rbegin(), before.rend()),
                                   countDigits(behind.begin(), behind.end()));
  return fewer > 0 && fewer < kLongGroup;
}

}  // namespace

TLineCuts::TLineCuts(std::span<const TTextChar> text) {
  // Characters that take two UTF-16 units are ideographs and emoji. The same line breaks are
  // allowed at all of them.
  constexpr char16_t kIdeograph = u'\u4E00';
  FUnits.reserve(text.size());
  for (const TTextChar& c : text)
    FUnits += QChar::requiresSurrogates(c.Code) ? kIdeograph : static_cast<char16_t>(c.Code);
}

void TLineCuts::BeginLine(qsizetype place) {
  FLineStart = place;
  UErrorCode error = U_ZERO_ERROR;
  ubrk_setText(LineIterator(), FUnits.data() + place,
               static_cast<int32_t>(std::ssize(FUnits) - place), &error);
}

bool TLineCuts::Allows(qsizetype place) const {
  // Unicode's rules forbid a line break between a quotation mark and the next opening bracket, as
  // in “a” (b), because they do not know which quotation marks open.
  if (place > 0 && FUnits[place - 1] == u' ' && IsOpening(FUnits[place])) return true;
  return ubrk_isBoundary(LineIterator(), static_cast<int32_t>(place - FLineStart));
}

qsizetype TLineCuts::Behind(qsizetype place) const {
  const int32_t next = ubrk_following(LineIterator(), static_cast<int32_t>(place - FLineStart));
  return next == UBRK_DONE ? std::ssize(FUnits) : FLineStart + next;
}

std::optional<qsizetype> TLineCuts::BehindMark(qsizetype place) const {
  const char16_t mark = FUnits[place - 1];
  const char16_t next = FUnits[place];
  if (!IsMark(mark) || IsInNumber(FUnits, place - 1) || (IsMark(next) && !IsOpening(next)))
    return std::nullopt;
  return OpensWord(FUnits, place - 1) ? place - 1 : place;
}

bool TLineCuts::IsInAddress(qsizetype place) const {
  static const QRegularExpression pattern(QStringLiteral(R"(@|//|\b[Ww]{3}\.|[\pL\pN]\.\p{Ll})"));
  const size_t end = std::min(FUnits.find(u' ', place), FUnits.size());
  const size_t begin = FUnits.rfind(u' ', place) + 1;
  return QStringView(FUnits).sliced(begin, end - begin).toString().contains(pattern);
}

bool TLineCuts::HasNoBlanks(std::span<const TTextChar> word) {
  constexpr char32_t kFirst = U'\u0E00';  // Thai
  return std::ranges::any_of(word, [](const TTextChar& c) {
    return c.Code >= kFirst &&
           base::IsOneOf(u_getIntPropertyValue(static_cast<UChar32>(c.Code), UCHAR_LINE_BREAK),
                         U_LB_IDEOGRAPHIC, U_LB_COMPLEX_CONTEXT, U_LB_CONDITIONAL_JAPANESE_STARTER);
  });
}

}  // namespace orv
