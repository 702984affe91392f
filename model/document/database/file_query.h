// Translates queries on workbooks, Access and text files into the SQL of SQLite, to which these
// files are copied.
#pragma once

#include <QString>

#include "model/document/database/file_copy.h"

namespace orv {

// Returns the query with the meaning that it has in these databases:
//  - "&" joins texts. Empty cells count as empty texts, and numbers are written as on a label.
//  - "<", "<=", ">", ">=", BETWEEN, ORDER BY, MIN and MAX compare the numbers and dates in text
//    columns by value. Everything else, such as "=", JOIN and DISTINCT, tells 10.1 and 10.10 apart.
//  - Calculations can read the numbers in text columns, such as "1.234,50". If a column has numbers
//    with decimals, half of its number 5 is 2.5.
// For files without such columns, only "&" is translated. `tables` must contain those of the query.
QString SqliteQuery(const QString& query, const TTableOrders& tables);

// Returns the name that a column of the result would have without the translation. A calculated
// column without an alias is named after its expression. One with "&" keeps the call that stands
// for it, as labels have stored this name.
QString OriginalName(const QString& column);

}  // namespace orv
