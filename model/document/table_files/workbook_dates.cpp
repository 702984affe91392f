#include "model/document/table_files/workbook_dates.h"

#include <QDateTime>
#include <QRegularExpression>
#include <cmath>

#include "model/document/table_files/file_table.h"

namespace orv {
namespace {

constexpr std::pair<int, int> kBuiltInDateFormats[] = {{14, 22}, {27, 36}, {45, 47}, {50, 58}};
constexpr double kFirstDayOfYear10000 = 2958466;
constexpr double kSecondsPerDay = 86400;
// Workbooks contain the non-existent 29 February 1900, so all earlier days are shifted by one.
constexpr double kFalseLeapDay = 60;

}  // namespace

bool IsDateFormat(int builtInNumber) {
  return std::ranges::any_of(kBuiltInDateFormats, [&](const auto& range) {
    return builtInNumber >= range.first && builtInNumber <= range.second;
  });
}

bool IsDateFormat(const QString& code) {
  // The parts of a format that show no date: quoted and escaped text, fill characters, and colours
  // or conditions in brackets.
  static const QRegularExpression decoration(QStringLiteral(R"("[^"]*"|[\\_*].|\[[^\]]*\])"));
  static const QRegularExpression datePart(QStringLiteral("[dmyhsDMYHS]"));
  return QString(code).remove(decoration).contains(datePart);
}

QVariant DateCell(double days, bool countsFrom1904) {
  if (!(days >= 0 && days < kFirstDayOfYear10000)) return NumberCell(days);
  const QDate start =
      countsFrom1904 ? QDate(1904, 1, 1) : QDate(1899, 12, days < kFalseLeapDay ? 31 : 30);
  const QDateTime value = start.startOfDay(Qt::UTC).addSecs(std::llround(days * kSecondsPerDay));
  return days < 1 ? QVariant(value.time()) : QVariant(value);
}

}  // namespace orv
