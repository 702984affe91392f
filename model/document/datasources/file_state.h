// Determines whether files have changed since a query has read them.
#pragma once

#include <QString>

#include "zelobjectsdb_export.h"

namespace orv {

// A text that changes whenever the files that the query reads do. Empty for a server, and while the
// file is missing. Throws EDataSetError, or ECancelled when the user does not wait for the file.
QString StateOfFiles(const QString& connectionString, const QString& sql);

// Throws EDataSetError when the files are gone that a query has read.
ZELOBJECTSDB_EXPORT void RequireFiles(const QString& connectionString, const QString& sql);

}  // namespace orv
