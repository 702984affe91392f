// Kinds of field for the enumerations of a label's layout.
#pragma once

#include "packages/framework/binder/field_control.h"

namespace orv::controls {

ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker MeasuringUnit();
// The lists of orientations and countries have a picture for each item.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Orientation();
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Country();

}  // namespace orv::controls
