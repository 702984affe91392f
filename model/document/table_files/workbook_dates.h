// Workbooks store dates and times as numbers; only a cell's number format tells them apart.
#pragma once

#include <QVariant>

namespace orv {

// Whether the built-in format of this number, or this format text, shows a date or a time.
bool IsDateFormat(int builtInNumber);
bool IsDateFormat(const QString& code);

// A QTime below 1 and a QDateTime from there on; the number itself where it can be neither.
QVariant DateCell(double days, bool countsFrom1904);

}  // namespace orv
