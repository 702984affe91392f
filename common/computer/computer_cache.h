// Information about the computer for labels. It is cached, so that it need not be requested from
// the system again.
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

// The host fills this cache when it starts. StopCommon clears it.
ZELCOMMON_EXPORT extern TzelComputerCacheInfos ComputerCacheInfos;

}  // namespace TzelUtils
}  // namespace orv
