// What the user can do when a program cannot work in the root folder.
#pragma once

#include <QString>

#include "zelcommon_export.h"

namespace orv {

ZELCOMMON_EXPORT QString RootFolderAdvice();

}  // namespace orv
