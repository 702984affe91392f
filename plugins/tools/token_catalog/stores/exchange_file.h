// The ".kwx" file, with which the user copies the keyword configuration to another workstation. It
// is a ZIP archive of the user's keyword database and the settings file.
#pragma once

#include "plugins/tools/token_catalog/stores/keyword_catalog.h"

namespace orv::keywords {

// Creates the archive from the stored files. If this throws, an existing archive with that name
// stays unchanged.
void ExportConfiguration(TKeywordCatalog& catalog, const QString& fileName);

// Replaces the stored files by those in the archive. The catalogue must read them again afterwards.
// If the archive or an entry is damaged, throws before anything is replaced. Returns false if the
// settings were replaced, but the database could not be written.
[[nodiscard]] bool ImportConfiguration(TKeywordCatalog& catalog, const QString& fileName);

}  // namespace orv::keywords
