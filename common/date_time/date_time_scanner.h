// Cuts a date-time format text into the pieces that it is made of.
#pragma once

#include <QStringView>
#include <optional>

#include "common/date_time/date_time_fields.h"

namespace orv {

struct TDateTimePiece {
  enum class TKind {
    Literal,
    Surrogates,  // a character beyond the basic plane
    DateSeparator,
    TimeSeparator,
    Field,
    Milliseconds,
    Era,
    EraYear,
    // Formats of the locale.
    DateAndTime,
    ShortDate,
    ShortTime,
    LongTime,
  };

  TKind Kind;
  QStringView Text;  // text from the format; a literal has no quotes
  const TDateTimeField* Field = nullptr;
};

class TDateTimeScanner {
 public:
  explicit TDateTimeScanner(QStringView format) : FRest(format) {}

  // The next piece. Skips characters without a meaning, and returns nullopt at the end.
  std::optional<TDateTimePiece> Next();

 private:
  std::optional<TDateTimePiece> Scan();
  std::optional<TDateTimePiece> ScanLetter(char16_t letter);
  std::optional<TDateTimePiece> ScanDays();
  std::optional<TDateTimePiece> ScanWeeks();
  std::optional<TDateTimePiece> ScanQuoted();
  std::optional<TDateTimePiece> ScanFirstOf(std::initializer_list<QStringView> pictures);

  QStringView Take(qsizetype count);
  qsizetype RunLength(QStringView also = {}) const;

  QStringView FRest;
  char16_t FLastLetter = 0;
};

}  // namespace orv
