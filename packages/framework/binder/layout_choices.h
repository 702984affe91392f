// Kinds of field for the enumerations of a label's layout.
#pragma once

#include "packages/framework/binder/field_control.h"

namespace orv::controls {

ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker MeasuringUnit();
// Each item has a picture of the page, or the country's flag.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Orientation();
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Country();

}  // namespace orv::controls
