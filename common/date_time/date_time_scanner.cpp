#include "common/date_time/date_time_scanner.h"

#include "base/ascii.h"

namespace orv {
namespace {

using TKind = TDateTimePiece::TKind;

TDateTimePiece FieldPiece(QStringView picture) {
  return {TKind::Field, picture, FindDateTimeField(picture)};
}

}  // namespace

QStringView TDateTimeScanner::Take(qsizetype count) {
  const QStringView taken = FRest.left(count);
  FRest = FRest.mid(count);
  return taken;
}

// Returns how many characters from here on equal the first one or are in `also`.
qsizetype TDateTimeScanner::RunLength(QStringView also) const {
  const auto end = std::find_if(FRest.begin(), FRest.end(), [&](QChar each) {
    return each != FRest[0] && !also.contains(each);
  });
  return end - FRest.begin();
}

std::optional<TDateTimePiece> TDateTimeScanner::Next() {
  while (!FRest.isEmpty()) {
    if (const auto piece = Scan()) return piece;
  }
  return std::nullopt;
}

std::optional<TDateTimePiece> TDateTimeScanner::Scan() {
  const QChar first = FRest[0];
  if (first.isSurrogate()) {
    const bool isPair = first.isHighSurrogate() && FRest.size() > 1 && FRest[1].isLowSurrogate();
    return TDateTimePiece{TKind::Surrogates, Take(isPair ? 2 : 1)};
  }
  if (first == u'"' || first == u'\'') return ScanQuoted();
  if (first == u'/') return TDateTimePiece{TKind::DateSeparator, Take(1)};
  if (first == u':') return TDateTimePiece{TKind::TimeSeparator, Take(1)};
  char16_t letter = base::ToUpper(first.unicode());
  if (!base::IsUpper(letter)) return TDateTimePiece{TKind::Literal, Take(1)};
  // Behind an hour "m" means minutes.
  if (letter == u'M' && FLastLetter == u'H') letter = u'N';
  FLastLetter = letter;
  return ScanLetter(letter);
}

std::optional<TDateTimePiece> TDateTimeScanner::ScanLetter(char16_t letter) {
  switch (letter) {
    case u'A':
      for (const QStringView marker : {u"AM/PM", u"AMPM", u"A/P"}) {
        if (!FRest.startsWith(marker, Qt::CaseInsensitive)) continue;
        Take(marker.size());
        return std::nullopt;
      }
      if (const auto day = ScanFirstOf({u"AAAA", u"AAA"})) return day;
      return TDateTimePiece{TKind::Literal, Take(1)};
    case u'C':
      return TDateTimePiece{TKind::DateAndTime, Take(RunLength())};
    case u'D':
      return ScanDays();
    case u'E':
      return TDateTimePiece{TKind::EraYear, Take(RunLength())};
    case u'G':
      return TDateTimePiece{TKind::Era, Take(RunLength())};
    case u'H':
      if (const auto hour = ScanFirstOf({u"H12", u"H012", u"H24", u"H024"})) return hour;
      break;
    case u'I':
      if (const auto iso = ScanFirstOf({u"ISODATE", u"ISOTIME", u"ISOWDAY", u"ISOORDINAL"}))
        return iso;
      break;
    case u'M':
      return FieldPiece(QStringView(u"mmmm").left(Take(RunLength()).size()));
    case u'N':
      return FieldPiece(QStringView(u"nn").left(Take(RunLength()).size()));
    case u'S':
      return FieldPiece(QStringView(u"ss").left(Take(RunLength()).size()));
    case u'T': {
      const QStringView run = Take(RunLength());
      return TDateTimePiece{run.size() == 1 ? TKind::ShortTime : TKind::LongTime, run};
    }
    case u'W':
      return ScanWeeks();
    case u'X':
      if (const auto half = ScanFirstOf({u"xm"})) return half;
      break;
    case u'Y':
      return FieldPiece(Take(RunLength()).size() > 2 ? u"yyyy" : u"yy");
    case u'Z':
      return TDateTimePiece{TKind::Milliseconds, Take(RunLength()).left(3)};
    default:
      return TDateTimePiece{TKind::Literal, Take(1)};
  }
  Take(1);
  return std::nullopt;
}

std::optional<TDateTimePiece> TDateTimeScanner::ScanFirstOf(
    std::initializer_list<QStringView> pictures) {
  for (const QStringView picture : pictures) {
    if (!FRest.startsWith(picture, Qt::CaseInsensitive)) continue;
    Take(picture.size());
    return FieldPiece(picture);
  }
  return std::nullopt;
}

// The digits 0 to 2 can belong to a run of "d". A text such as "ddddd1" must be split where one
// field ends and the next one begins.
std::optional<TDateTimePiece> TDateTimeScanner::ScanDays() {
  const qsizetype length = RunLength(u"012");
  const QStringView run = FRest.left(length);
  if (run == u"ddddd") return TDateTimePiece{TKind::ShortDate, Take(length)};
  if (length < 5 || run[0] == u'D') {
    Take(length);
    const TDateTimePiece piece = FieldPiece(run);
    return piece.Field ? std::optional(piece) : std::nullopt;
  }
  qsizetype kept = 4;
  if (length == 5) kept = run.endsWith(u'1') ? 3 : 2;
  if (length == 6 && run.endsWith(u'2')) kept = 3;
  Take(kept);
  return FieldPiece(QStringView(u"dddd").left(kept));
}

std::optional<TDateTimePiece> TDateTimeScanner::ScanWeeks() {
  const QStringView run = FRest.left(RunLength(u"012"));
  const bool isCut = run.size() > 3;
  for (const QStringView picture : {u"ww2", u"ww", u"w0", u"w"}) {
    const bool fits = isCut ? picture.size() > 1 && run.startsWith(picture, Qt::CaseInsensitive)
                            : run.compare(picture, Qt::CaseInsensitive) == 0;
    if (!fits) continue;
    Take(picture.size());
    return FieldPiece(picture);
  }
  Take(run.size());
  return std::nullopt;
}

std::optional<TDateTimePiece> TDateTimeScanner::ScanQuoted() {
  const QChar quote = Take(1)[0];
  const qsizetype end = FRest.indexOf(quote);
  const QStringView text = Take(end < 0 ? FRest.size() : end);
  if (end >= 0) Take(1);
  return TDateTimePiece{TKind::Literal, text};
}

}  // namespace orv
