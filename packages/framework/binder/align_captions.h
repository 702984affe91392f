// Aligns the fields of several forms in one column.
#pragma once

#include "zelcorepluginframework_export.h"

class QWidget;

namespace orv {

// Makes the captions of all forms in the window as wide as the widest. Call it once the window has
// all its forms.
ZELCOREPLUGINFRAMEWORK_EXPORT void AlignCaptions(QWidget& window);

}  // namespace orv
