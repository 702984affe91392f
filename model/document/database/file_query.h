// Translates queries on workbooks, Access and text files into the SQL of SQLite, to which these
// files are copied.
#pragma once

#include <QSqlDatabase>
#include <QString>

#include "model/document/database/file_copy.h"

namespace orv {

// Returns the query with the meaning that it has in these databases:
//  - "&" joins texts. Empty cells count as empty texts, and numbers are written as on a label.
//  - "<", "<=", ">", ">=" and BETWEEN compare the numbers and dates in text columns by value.
//    Everything else, such as "=", JOIN and DISTINCT, tells 10.1 and 10.10 apart.
//  - Calculations can read the numbers in text columns, such as "1.234,50". If a column has numbers
//    with decimals, half of its number 5 is 2.5.
// For files without such columns, only "&" is translated.
QString SqliteQuery(const QString& query, const TColumnOrders& orders);
// Registers the functions that these queries call.
void AddQueryFunctions(const QSqlDatabase& database);

// Returns the name that a column of the result would have without the translation. A calculated
// column without an alias is named after its expression.
QString OriginalName(const QString& column);

}  // namespace orv
