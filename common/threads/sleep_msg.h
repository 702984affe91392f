// Waits without blocking the program's windows.
#pragma once

#include <vector>

#include "common/threads/signal.h"

namespace orv::TzelUtils {

// Waits until one of the signals is on, and switches it off. Events are processed in the meantime,
// so that the windows remain usable. Returns false after a timeout, and when the program is asked
// to quit.
ZELCOMMON_EXPORT bool SleepMsg(int milliseconds, const std::vector<TzelSignal*>& signalsToTake);

}  // namespace orv::TzelUtils
