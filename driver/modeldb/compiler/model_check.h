// Finds faults that would keep a printer model from printing, before the model gets into the
// driver.
#pragma once

#include "driver/modeldb/compiler/block_writer.h"

namespace thermdrv::compiler {

// Throws SourceError.
void CheckModel(const ModelDescription& model);

}  // namespace thermdrv::compiler
