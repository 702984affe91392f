// Copies the table of a file into SQLite, so that SQL can ask it.
#pragma once

#include <QSqlDatabase>

#include "model/document/table_files/file_table.h"

namespace orv {

// A table without column names takes them from its first row, or numbers them F1, F2 and so on. A
// column of mixed values holds texts. A table without columns is left out.
void CopyTable(const QSqlDatabase& database, TFileTable table, bool firstRowHasNames);
void DropTable(const QSqlDatabase& database, const QString& name);

}  // namespace orv
