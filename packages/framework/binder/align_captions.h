// Lets the fields of several forms begin one below the other.
#pragma once

#include "zelcorepluginframework_export.h"

class QWidget;

namespace orv {

// Gives the captions of all forms that the window has so far the width of the widest.
ZELCOREPLUGINFRAMEWORK_EXPORT void AlignCaptions(QWidget& window);

}  // namespace orv
