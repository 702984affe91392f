// The pictures of buttons and lists.
#pragma once

#include <QIcon>

#include "zelcorepluginframework_export.h"

namespace orv {

// The icon ":/icons/<name>.svg" of a package if there is one, else the Breeze icon of that name,
// which follows the style. Null when there is neither.
ZELCOREPLUGINFRAMEWORK_EXPORT QIcon Icon(const char* name);

// The flag of a country, given by its two-letter ISO 3166 code in either letter case. Null for an
// unknown country.
ZELCOREPLUGINFRAMEWORK_EXPORT QIcon FlagIcon(const QString& country);

}  // namespace orv
