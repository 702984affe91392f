// The field that chooses how a device finds the start of a label.
#pragma once

#include "packages/framework/binder/field_control.h"

namespace orv {

class TzelCustomDevice;

// The field offers the sensors that the device's model has.
TControlMaker LabelSensorList(const TzelCustomDevice& device);

}  // namespace orv
