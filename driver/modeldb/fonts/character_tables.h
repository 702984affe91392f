// How wide, how coded and how printable the characters of a model's fonts are.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "driver/modeldb/database/model_source.h"
#include "driver/modeldb/model/model_records.h"

namespace thermdrv {

std::vector<CharMap> LoadCharMaps(int block);
std::vector<FormatTable> LoadFormatTables(int block);

// The widths that stand under the key; nothing when one of their lines is missing.
std::optional<ProportTable> LoadProportTable(const std::string& key, const std::string& section,
                                             const ModelSource& source);
std::optional<UnicodeProportTable> LoadUnicodeProportTable(const std::string& key,
                                                           const std::string& section,
                                                           const ModelSource& source);

}  // namespace thermdrv
