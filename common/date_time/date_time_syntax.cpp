#include "common/date_time/date_time_syntax.h"

#include "common/date_time/date_time_scanner.h"
#include "common/date_time/era.h"

using namespace Qt::StringLiterals;

namespace orv {
namespace {

using TKind = TDateTimePiece::TKind;
using enum TzelDatetimeToken;

constexpr qsizetype kLongestResult = 256;

// Converts the locale's time format to this syntax. A single "h" becomes "H12" or "H24", because it
// is no field in this syntax.
QString QuillanTimeFormat(QString format) {
  const QString marker = u"AMPM"_s;
  const bool has12Hours = format.contains(marker, Qt::CaseInsensitive);
  if (has12Hours) {
    format.replace(u"hh"_s, u"H012"_s).replace(marker, u"xm"_s, Qt::CaseInsensitive);
  } else {
    format = TzelDateTimeSyntaxParser::SystemDateTimeFormatToQuillanFormat(format);
  }
  return format.replace(u"h"_s, has12Hours ? u"H12"_s : u"H24"_s);
}

const QString& OrLocaleFormat(const QString& format) {
  static const QString localeFormat = u"C"_s;
  return format.isEmpty() ? localeFormat : format;
}

}  // namespace

QString TzelDateTimeSyntaxParser::SystemDateTimeFormatToQuillanFormat(QString systemFormat) {
  return systemFormat.replace(u"hh"_s, u"H024"_s);
}

QString TzelDateTimeSyntaxParser::SystemFormat() const {
  return FFormatSettings.ShortDateFormat + u' ' + QuillanTimeFormat(FFormatSettings.LongTimeFormat);
}

void TzelDateTimeSyntaxParser::ParseDateTimeFormat(
    const QString& format, const TzelDateTimeFormatCallBack& callBack) const {
  Parse(OrLocaleFormat(format), callBack, true);
}

void TzelDateTimeSyntaxParser::Parse(const QString& format,
                                     const TzelDateTimeFormatCallBack& callBack,
                                     bool expands) const {
  TDateTimeScanner scanner(format);
  while (const auto piece = scanner.Next()) {
    switch (piece->Kind) {
      case TKind::Literal:
        callBack(zeldttLitteral, piece->Text.toString());
        break;
      case TKind::DateSeparator:
        callBack(zeldttLitteral, FFormatSettings.DateSeparator);
        break;
      case TKind::TimeSeparator:
        callBack(zeldttLitteral, FFormatSettings.TimeSeparator);
        break;
      case TKind::Milliseconds:  // printers do not know them
        for (const QChar letter : piece->Text) callBack(zeldttLitteral, letter);
        break;
      case TKind::Field:
        callBack(piece->Field->Token, {});
        break;
      case TKind::DateAndTime:
        if (!expands) break;
        callBack(zeldttDate, {});
        callBack(zeldttLitteral, u" "_s);
        Parse(QuillanTimeFormat(FFormatSettings.LongTimeFormat), callBack, false);
        break;
      case TKind::ShortDate:
        if (expands) Parse(FFormatSettings.ShortDateFormat, callBack, false);
        break;
      case TKind::ShortTime:
        callBack(zeldttISOTime, {});
        break;
      case TKind::LongTime:
        callBack(zeldttTime, {});
        break;
      case TKind::Surrogates:
      case TKind::Era:
      case TKind::EraYear:
        break;
    }
  }
}

QString TzelDateTimeSyntaxParser::FormatDateTime(const QString& format,
                                                 const QDateTime& dateTime) const {
  if (!dateTime.isValid()) return {};
  return Format(OrLocaleFormat(format), dateTime, true).left(kLongestResult);
}

QString TzelDateTimeSyntaxParser::Format(const QString& format, const QDateTime& dateTime,
                                         bool expands) const {
  const auto expand = [&](const QString& other) {
    return expands ? Format(other, dateTime, false) : QString();
  };
  QString text;
  TDateTimeScanner scanner(format);
  while (const auto piece = scanner.Next()) {
    switch (piece->Kind) {
      case TKind::Literal:
      case TKind::Surrogates:
        text += piece->Text;
        break;
      case TKind::DateSeparator:
        text += FFormatSettings.DateSeparator;
        break;
      case TKind::TimeSeparator:
        text += FFormatSettings.TimeSeparator;
        break;
      case TKind::Milliseconds:
        text += QString::number(dateTime.time().msec()).rightJustified(piece->Text.size(), u'0');
        break;
      case TKind::Field:
        text += piece->Field->Text(dateTime, FFormatSettings);
        break;
      case TKind::DateAndTime:
        text += expand(FFormatSettings.ShortDateFormat);
        if (dateTime.time().msecsSinceStartOfDay() >= 1000)
          text += expand(u' ' + QuillanTimeFormat(FFormatSettings.LongTimeFormat));
        break;
      case TKind::ShortDate:
        text += expand(FFormatSettings.ShortDateFormat);
        break;
      case TKind::ShortTime:
        text += expand(QuillanTimeFormat(FFormatSettings.ShortTimeFormat));
        break;
      case TKind::LongTime:
        text += expand(QuillanTimeFormat(FFormatSettings.LongTimeFormat));
        break;
      case TKind::Era:
        text += EraName(dateTime.date());
        break;
      case TKind::EraYear:
        text += EraYear(dateTime.date(), piece->Text.size());
        break;
    }
  }
  return text;
}

}  // namespace orv
