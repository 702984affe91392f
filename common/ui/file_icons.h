// The desktop's icons for kinds of files, by an index that stays the same while the program runs.
#pragma once

#include <QIcon>

#include "zelcommon_export.h"

namespace orv::TzelUtils {

// The index of the icon for a file extension, with or without its ".". -1 for an empty extension, 0
// for one that the system does not know.
ZELCOMMON_EXPORT int GetIconIndex(const QString& extension);

// Null for an index that GetIconIndex never gave.
ZELCOMMON_EXPORT QIcon IconByIndex(int index);

}  // namespace orv::TzelUtils
