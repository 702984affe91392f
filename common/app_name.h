// The product's name as captions show it.
#pragma once

#include <QString>

#include "zelcommon_export.h"

namespace orv::TzelUtils {

// With `returnOEM`, the name goes without our brand unless `OEMName` is ours, for resellers.
ZELCOMMON_EXPORT QString GetAppCommercialName(const QString& OEMName, bool returnOEM);

}  // namespace orv::TzelUtils
