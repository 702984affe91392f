// Reads information from a stored layout of docked windows.
#pragma once

#include "common/files/ini_file.h"

namespace orv::TzelUtils {

// The names of the docked forms, sorted, from the layout that was stored under the path.
ZELCOMMON_EXPORT QStringList GetFormListFromDockTree(const TzelIniFile& dockStorage,
                                                     const QString& storagePath);

}  // namespace orv::TzelUtils
