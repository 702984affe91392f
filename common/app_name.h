// The product's name for captions.
#pragma once

#include <QString>

#include "zelcommon_export.h"

namespace orv::TzelUtils {

// Returns the product's name. With `returnOEM`, the name does not contain our brand, unless
// `OEMName` is our own. This is for resellers.
ZELCOMMON_EXPORT QString GetAppCommercialName(const QString& OEMName, bool returnOEM);

}  // namespace orv::TzelUtils
