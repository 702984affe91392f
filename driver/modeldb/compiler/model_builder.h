// Builds the printer models: each row of the table models.csv fills in the placeholders of its base
// model.
#pragma once

#include <filesystem>
#include <vector>

#include "driver/modeldb/compiler/block_writer.h"

namespace thermdrv::compiler {

// Reads and checks all models of the folder. Throws a SourceError that names the faulty model.
std::vector<ModelDescription> BuildModels(const std::filesystem::path& folder);

}  // namespace thermdrv::compiler
