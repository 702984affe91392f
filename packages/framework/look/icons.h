// The pictures of buttons and lists.
#pragma once

#include <QIcon>

#include "zelcorepluginframework_export.h"

namespace orv {

// Returns the icon ":/icons/<name>.svg" of a package, or else the Breeze icon with this name, which
// depends on the style. Returns a null icon if there is neither.
ZELCOREPLUGINFRAMEWORK_EXPORT QIcon Icon(const char* name);

// Returns the flag of a country. `country` is its two-letter ISO 3166 code in any letter case.
// Returns a null icon for an unknown country.
ZELCOREPLUGINFRAMEWORK_EXPORT QIcon FlagIcon(const QString& country);

}  // namespace orv
