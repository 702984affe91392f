// Ends other running programs.
#pragma once

#include <QString>

#include "zelcommon_export.h"

namespace orv::TzelUtils {

// Ends every other process that runs the program, given by its file name or its whole path in any
// letter case, without asking it. Returns whether the last of them could be ended, and false when
// none runs.
ZELCOMMON_EXPORT bool StopProcess(const QString& executableName);

}  // namespace orv::TzelUtils
