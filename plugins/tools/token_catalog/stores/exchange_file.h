// The ".kwx" file, which takes the keyword configuration to another workstation: a ZIP archive of
// the user's keyword database and the settings file.
#pragma once

#include "plugins/tools/token_catalog/stores/keyword_catalog.h"

namespace orv::keywords {

// Writes the archive from the stored files. When it throws, an existing archive of that name stays
// as it was.
void ExportConfiguration(TKeywordCatalog& catalog, const QString& fileName);

// Replaces the files that the archive holds; the catalogue has to read them anew. A damaged archive
// or entry throws before anything is replaced. False when the settings were taken, but the database
// could not be written.
[[nodiscard]] bool ImportConfiguration(TKeywordCatalog& catalog, const QString& fileName);

}  // namespace orv::keywords
