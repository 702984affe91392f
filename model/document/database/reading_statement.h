// A document's SQL comes from whoever made the document. A read-only transaction alone does not
// hold it back: a second statement could end the transaction, and some functions write files.
//
// All take a statement without comments and throw EDataSetError.
#pragma once

#include <QString>

#include "zelobjectsdb_export.h"

namespace orv {

void RequireQuery(const QString& statement);
// For servers that run all the statements of a text.
void RequireSingleStatement(const QString& statement);
// MariaDB's own procedures run any text that they are given. They lie in schemas of their own, one
// of which may be the current database.
void RequireUsersProcedure(const QString& statement, const QString& currentDatabase);
// For SQL Server, where nothing needs to stand between two statements.
ZELOBJECTSDB_EXPORT void RequireNoWordOfAnother(const QString& statement);

}  // namespace orv
