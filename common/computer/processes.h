// Ends other running programs.
#pragma once

#include <QString>

#include "zelcommon_export.h"

namespace orv::TzelUtils {

// Ends all other processes of a program without asking them. The program is given by its file name
// or complete path, in any letter case. Returns whether the last process could be ended, and false
// if there was none.
ZELCOMMON_EXPORT bool StopProcess(const QString& executableName);

}  // namespace orv::TzelUtils
