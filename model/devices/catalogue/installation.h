// Copies the installed catalogues into a settings folder, from which they are read.
#pragma once

#include <QString>

#include "zelobjectsdb_export.h"

namespace orv {

// Copies the installed file of that name into the folder when it is missing there or older. Returns
// the path of the copy. Throws EDataSetError.
ZELOBJECTSDB_EXPORT QString InstallCatalogue(const char* fileName, const QString& folder);

}  // namespace orv
