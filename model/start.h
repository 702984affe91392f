// Starts and ends the label model, after StartCommon and before StopCommon.
#pragma once

#include "zelobjectsdb_export.h"

namespace orv {

// Starts the drawing library and fills the model's registries. Every start needs its stop.
ZELOBJECTSDB_EXPORT void StartModel();
ZELOBJECTSDB_EXPORT void StopModel();

}  // namespace orv
