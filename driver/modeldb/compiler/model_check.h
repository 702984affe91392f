// Finds what would keep a model from printing before it gets into the driver.
#pragma once

#include "driver/modeldb/compiler/block_writer.h"

namespace thermdrv::compiler {

// Throws SourceError.
void CheckModel(const ModelDescription& model);

}  // namespace thermdrv::compiler
