// Workbooks store dates and times as numbers; only a cell's number format tells them apart.
#pragma once

#include <QVariant>

namespace orv {

// Whether the built-in format with this number shows a date or a time.
bool IsDateFormat(int builtInNumber);
// Whether this format text shows a date or a time.
bool IsDateFormat(const QString& code);

// Converts a cell's number of days to a QTime if it is below 1, else to a QDateTime. A number that
// no date has stays a number.
QVariant DateCell(double days, bool countsFrom1904);

}  // namespace orv
