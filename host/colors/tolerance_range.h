// A field for the range in which a value may deviate from its target. It is a single slider with
// two handles.
#pragma once

#include "packages/framework/binder/field_control.h"

namespace orv {

// The field's value is a QPoint: x from -100 to 0, y from 0 to 100.
TFieldControl ToleranceRange(const std::function<void()>& edited);

}  // namespace orv
