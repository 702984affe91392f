// Catalogues are read from copies in a settings folder.
#pragma once

#include <QString>

#include "zelobjectsdb_export.h"

namespace orv {

// Copies the installed file of that name into the folder when it is missing there or older, and
// gives the copy's path. Throws EDataSetError.
ZELOBJECTSDB_EXPORT QString InstallCatalogue(const char* fileName, const QString& folder);

}  // namespace orv
