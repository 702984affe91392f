// The product's name as captions show it.
#pragma once

#include <QString>

#include "zelcommon_export.h"

namespace orv::TzelUtils {

// With `returnOEM` the name that the maker's word stands for: resellers have one without ours.
ZELCOMMON_EXPORT QString GetAppCommercialName(const QString& OEMName, bool returnOEM);

}  // namespace orv::TzelUtils
