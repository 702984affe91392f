// The pictures of buttons and lists.
#pragma once

#include <QIcon>

#include "zelcorepluginframework_export.h"

namespace orv {

// A package's own drawing ":/icons/<name>.svg" where there is one, else the Breeze icon of that
// name, which follows the style. Null when there is neither.
ZELCOREPLUGINFRAMEWORK_EXPORT QIcon Icon(const char* name);

// By the two letters of ISO 3166, in either case. Null for an unknown country.
ZELCOREPLUGINFRAMEWORK_EXPORT QIcon FlagIcon(const QString& country);

}  // namespace orv
