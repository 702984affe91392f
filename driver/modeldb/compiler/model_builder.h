// Puts the printer models together: a row of the table fills the places that its base model leaves
// open.
#pragma once

#include <filesystem>
#include <vector>

#include "driver/modeldb/compiler/block_writer.h"

namespace thermdrv::compiler {

// All models of the folder, checked. Throws SourceError that names the model and its fault.
std::vector<ModelDescription> BuildModels(const std::filesystem::path& folder);

}  // namespace thermdrv::compiler
