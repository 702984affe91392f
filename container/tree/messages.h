// Message boxes of trees that show datasets.
#pragma once

#include <QString>

#include "zelcore02_export.h"

namespace orv {

// Returns whether the user has answered Yes.
ZELCORE02_EXPORT bool Question(const QString& text);
ZELCORE02_EXPORT void Information(const QString& text);

}  // namespace orv
