// A driver's data file that is not named after a built-in model describes a model of its own: it
// names the built-in model that it is based on and changes single values of it.
#pragma once

#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {

// Reads the file that the model's path names. Reading stops at the first line that is no part of
// such a description; the lines before it are applied.
void ApplyDataFileOverlay(PrinterModel& model);

}  // namespace thermdrv
