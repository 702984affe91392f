// The desktop's icons for file types. Their indexes remain the same while the program is running.
#pragma once

#include <QIcon>

#include "zelcommon_export.h"

namespace orv::TzelUtils {

// Returns the icon's index for a file extension, with or without ".". Returns -1 for an empty
// extension, and 0 for an unknown one.
ZELCOMMON_EXPORT int GetIconIndex(const QString& extension);

// Returns null if GetIconIndex has never returned this index.
ZELCOMMON_EXPORT QIcon IconByIndex(int index);

}  // namespace orv::TzelUtils
