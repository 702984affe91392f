// The cells of an .xls file that FreeXL gets wrong. It gives formulas as empty and booleans as
// numbers, and takes a number for a date when its format holds a text such as "days".
#pragma once

#include <QVariant>
#include <map>

namespace orv {

// By row and column.
using TBinaryCells = std::map<std::pair<unsigned, unsigned>, QVariant>;

// One for each sheet, in the workbook's order. None for the formats before 1997.
QList<TBinaryCells> ReadBinaryCells(const QByteArray& file);

}  // namespace orv
