// The field for when a cutter cuts: after a number of labels, or after the batch.
#pragma once

#include "packages/framework/binder/field_control.h"

namespace orv {

// The field's value is TzelOptionCutter::CutterAmount, which is -1 for cutting after the batch.
TFieldControl CutRhythm(const std::function<void()>& edited);

}  // namespace orv
