// Reads cells of an .xls file that FreeXL reads incorrectly. It returns formulas as empty and
// booleans as numbers, and converts a number to a date if the number's format contains a text such
// as "days".
#pragma once

#include <QVariant>
#include <map>

namespace orv {

// The cells of a sheet by their row and column.
using TBinaryCells = std::map<std::pair<unsigned, unsigned>, QVariant>;

// Returns the cells of each sheet, in the workbook's order, or an empty list for the formats before
// 1997.
QList<TBinaryCells> ReadBinaryCells(const QByteArray& file);

}  // namespace orv
