// Copies the tables of files into SQLite, so that SQL can query them.
#pragma once

#include <QSqlDatabase>

#include "container/datasets/text_order.h"
#include "model/document/table_files/file_table.h"

namespace orv {

// Registers the sort orders of text columns. Call it before the first CopyTable.
void AddTextOrders(const QSqlDatabase& database);

// Copies a table to the database. If it has no column names, they are in its first row, or the
// columns are called F1, F2 and so on. A column with mixed values contains texts, which are
// compared as numbers and dates. A table without columns is skipped.
void CopyTable(const QSqlDatabase& database, TFileTable table, bool firstRowHasNames);
void DropTable(const QSqlDatabase& database, const QString& name);

// The sort order that a column's declared type names, null for other types.
const TTextOrder* TextOrderOf(const QString& declaredType);

}  // namespace orv
