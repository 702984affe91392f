// Copies the tables of files into SQLite, so that SQL can query them.
#pragma once

#include <QHash>
#include <QSqlDatabase>

#include "container/datasets/text_order.h"
#include "model/document/table_files/file_table.h"

namespace orv {

// The orders of the texts in files' columns.
struct TColumnOrders {
  // By the columns' names in lower case. Null for columns that do not contain numbers or dates as
  // texts.
  QHash<QString, const TTextOrder*> Columns;
  // The order in the notation of most texts, for names that are not columns, such as aliases. Null
  // if no column contains numbers or dates as texts.
  const TTextOrder* Usual = nullptr;

  // Adds the columns of another table. If both have a column of this name, one that contains
  // numbers or dates as texts has priority.
  void Add(const TColumnOrders& other);
};

// Registers the sort orders of text columns. Call it before the first CopyTable.
void AddTextOrders(const QSqlDatabase& database);

// Copies a table to the database. If it has no column names, they are in its first row, or the
// columns are called F1, F2 and so on. A column with mixed values contains texts, which are sorted
// as numbers and dates. A table without columns is skipped.
TColumnOrders CopyTable(const QSqlDatabase& database, TFileTable table, bool firstRowHasNames);
void DropTable(const QSqlDatabase& database, const QString& name);

// The sort order that a column's declared type names, null for other types.
const TTextOrder* TextOrderOf(const QString& declaredType);

}  // namespace orv
