// Copies the tables of files into SQLite, so that SQL can query them.
#pragma once

#include <QMap>
#include <QSqlDatabase>

#include "container/datasets/text_order.h"
#include "model/document/table_files/file_table.h"

namespace orv {

// The orders of the texts in a table's columns.
struct TColumnOrders {
  // The columns with their names in lower case. The order is null for columns that do not contain
  // numbers or dates as texts.
  std::vector<std::pair<QString, const TTextOrder*>> Columns;
  // The order in the notation of most texts, for values that are not in a column. Null if no column
  // contains numbers or dates as texts.
  const TTextOrder* Usual = nullptr;
};

// By the names of the tables.
using TTableOrders = QMap<QString, TColumnOrders>;

// Returns the name of a sort order's collation. It is also the declared type of its columns, for
// which SQLite needs the word "TEXT".
QString CollationOf(const TTextOrder& order);
// Registers these collations. Call it before the first CopyTable.
void AddTextOrders(const QSqlDatabase& database);

// Copies a table to the database. If it has no column names, they are in its first row, or the
// columns are called F1, F2 and so on. A column with mixed values contains texts, which are sorted
// as numbers and dates. A table without columns is skipped.
TColumnOrders CopyTable(const QSqlDatabase& database, TFileTable table, bool firstRowHasNames);
void DropTable(const QSqlDatabase& database, const QString& name);

// The sort order that a column's declared type names, null for other types.
const TTextOrder* TextOrderOf(const QString& declaredType);

}  // namespace orv
