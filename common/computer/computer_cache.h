// Facts about the computer that labels show, so that nobody has to ask the system again.
#pragma once

#include <QString>

#include "zelcommon_export.h"

namespace orv {

struct TzelComputerCacheInfos {
  QString LocalComputerName;
  QString LocalUserName;
  QString DictionariesPath;
};

namespace TzelUtils {

// Empty until the host fills it at its start; StopCommon clears it.
ZELCOMMON_EXPORT extern TzelComputerCacheInfos ComputerCacheInfos;

}  // namespace TzelUtils
}  // namespace orv
