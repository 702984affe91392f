// Groups of related rows on a dialog's page.
#pragma once

#include "zelcorepluginframework_export.h"

class QBoxLayout;
class QFormLayout;

namespace orv {

// Appends a form to the layout: in a group box with that title, or bare when the key is empty.
ZELCOREPLUGINFRAMEWORK_EXPORT QFormLayout& AddFormGroup(QBoxLayout& layout, const char* title = "");

}  // namespace orv
