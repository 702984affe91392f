// Loads the tables of a model's fonts: character codes, printable characters and character widths.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "driver/modeldb/database/model_source.h"
#include "driver/modeldb/model/model_records.h"

namespace thermdrv {

std::vector<CharMap> LoadCharMaps(int block);
std::vector<FormatTable> LoadFormatTables(int block);

// Reads the width table whose lines are stored under `key`; nullopt when a line is missing.
std::optional<ProportTable> LoadProportTable(const std::string& key, const std::string& section,
                                             const ModelSource& source);
std::optional<UnicodeProportTable> LoadUnicodeProportTable(const std::string& key,
                                                           const std::string& section,
                                                           const ModelSource& source);

}  // namespace thermdrv
