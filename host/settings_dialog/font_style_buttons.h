// The field of three buttons for bold, italic and underlined.
#pragma once

#include "packages/framework/binder/field_control.h"

namespace orv {

// The field's value holds the bits of TFontStyles. Bits without a button are kept.
TFieldControl FontStyleButtons(const std::function<void()>& edited);

}  // namespace orv
