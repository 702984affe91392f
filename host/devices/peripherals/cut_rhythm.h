// The field that tells when a cutter cuts: after each so many labels, or after the batch.
#pragma once

#include "packages/framework/binder/field_control.h"

namespace orv {

// Its value is a cutter's amount.
TFieldControl CutRhythm(const std::function<void()>& edited);

}  // namespace orv
