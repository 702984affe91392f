// Converts dates and times in workbooks. They are stored as numbers, and can only be recognised by
// the number format of their cell.
#pragma once

#include <QVariant>

namespace orv {

// Returns whether the built-in format with this number is for dates or times.
bool IsDateFormat(int builtInNumber);
// Returns whether the format with this code is for dates or times.
bool IsDateFormat(const QString& code);

// Converts the number of days in a cell to a QTime if it is below 1, and otherwise to a QDateTime.
// If there is no such date, the number remains unchanged.
QVariant DateCell(double days, bool countsFrom1904);

}  // namespace orv
