// The format texts of date and time fields, such as "dd.mm.yyyy H024:nn": the export walks their
// tokens to write them in the printer's language, the preview formats a time with them.
#pragma once

#include <QDateTime>
#include <QString>
#include <functional>

#include "common/date_time/format_settings.h"
#include "zelcommon_export.h"

namespace orv {

enum class TzelDatetimeToken {
  zeldttLitteral,
  zeldttDate,
  zeldttDay,
  zeldttDay02,
  zeldttDofY,
  zeldttISODate,
  zeldttISOOrdinal,
  zeldttWDay0,
  zeldttWDay,
  zeldttWDay2,
  zeldttWDay3,
  zeldttISOWDay,
  zeldttWeek,
  zeldttWeek02,
  zeldttMon,
  zeldttMonth0,
  zeldttMonth,
  zeldttMonth02,
  zeldttYY,
  zeldttYYYY,
  zeldttH12,
  zeldttH24,
  zeldttH012,
  zeldttH024,
  zeldttISOTime,
  zeldttMin,
  zeldttSec,
  zeldttTime,
  zeldttXM,
  // Further calendar fields of the printer language. They have no text in a format.
  zeldttJYear,
  zeldttJDay,
  zeldttJDay02,
  zeldttJMonth0,
  zeldttJMonth,
  zeldttJMonth02,
  zeldttJDofy,
  zeldttJWDay,
  zeldttSYear,
};

class ZELCOMMON_EXPORT TzelDateTimeSyntaxParser {
 public:
  // `literal` is empty for every token but zeldttLitteral.
  using TzelDateTimeFormatCallBack = std::function<void(TzelDatetimeToken, const QString& literal)>;

  explicit TzelDateTimeSyntaxParser(TFormatSettings settings = TFormatSettings::FromLocale())
      : FFormatSettings(std::move(settings)) {}

  const TFormatSettings& FormatSettings() const { return FFormatSettings; }
  void SetFormatSettings(const TFormatSettings& settings) { FFormatSettings = settings; }

  // Calls back for each token in the order of the text. An empty format stands for "C", the
  // locale's date and time. There are no invalid formats: unknown characters become literals or are
  // skipped.
  void ParseDateTimeFormat(const QString& format, const TzelDateTimeFormatCallBack& callBack) const;

  // Returns at most 256 characters.
  QString FormatDateTime(const QString& format, const QDateTime& dateTime) const;

  // The locale's date and time as a format text.
  QString SystemFormat() const;

  // Brings the hours "hh" of the system's time formats into this syntax.
  static QString SystemDateTimeFormatToQuillanFormat(QString systemFormat);

 private:
  void Parse(const QString& format, const TzelDateTimeFormatCallBack& callBack, bool expands) const;
  QString Format(const QString& format, const QDateTime& dateTime, bool expands) const;

  TFormatSettings FFormatSettings;
};

}  // namespace orv
