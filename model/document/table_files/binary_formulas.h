// The results that an .xls file stores with its formulas. FreeXL gives such cells as empty.
#pragma once

#include <QVariant>
#include <map>

namespace orv {

// By row and column.
using TFormulaResults = std::map<std::pair<unsigned, unsigned>, QVariant>;

// One for each sheet, in the workbook's order. None for the formats before 1997.
QList<TFormulaResults> ReadFormulaResults(const QByteArray& file);

}  // namespace orv
