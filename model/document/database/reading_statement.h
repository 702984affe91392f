// A document's SQL comes from whoever made the document. A read-only transaction alone does not
// hold it back: a second statement could end the transaction, and some functions write files.
#pragma once

#include <QString>

namespace orv {

// Both take a statement without comments and throw EDataSetError.
void RequireQuery(const QString& statement);
// For servers that run all the statements of a text.
void RequireSingleStatement(const QString& statement);

}  // namespace orv
