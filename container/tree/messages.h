// The small boxes that trees over datasets show.
#pragma once

#include <QString>

#include "zelcore02_export.h"

namespace orv {

// Whether the user answers Yes.
ZELCORE02_EXPORT bool Question(const QString& text);
ZELCORE02_EXPORT void Information(const QString& text);

}  // namespace orv
