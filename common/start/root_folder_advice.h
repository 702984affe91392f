// A message that explains what the user can do if the root folder is unusable.
#pragma once

#include <QString>

#include "zelcommon_export.h"

namespace orv {

ZELCOMMON_EXPORT QString RootFolderAdvice();

}  // namespace orv
