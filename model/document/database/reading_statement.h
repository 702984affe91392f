// Checks of a document's SQL, which can come from anybody. A read-only transaction alone does not
// stop a harmful statement: a second statement could end the transaction, and some functions write
// files.
//
// All take a statement without comments and throw EDataSetError.
#pragma once

#include <QString>

#include "zelobjectsdb_export.h"

namespace orv {

// Only accepts queries, and refuses those that call functions known to write files, load libraries
// or run a text as a statement.
void RequireQuery(const QString& statement);
// Refuses a second statement, for servers that run all the statements of a text.
void RequireSingleStatement(const QString& statement);
// Refuses calls of MariaDB's own procedures, because they can execute any text as a statement. They
// are in separate schemas, one of which may be the current database.
void RequireUsersProcedure(const QString& statement, const QString& currentDatabase);
// Refuses every word that can begin another statement, for SQL Server, which needs no separator
// between two statements.
ZELOBJECTSDB_EXPORT void RequireNoWordOfAnother(const QString& statement);

}  // namespace orv
