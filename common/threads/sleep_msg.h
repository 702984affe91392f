// Waiting while the program stays alive.
#pragma once

#include <vector>

#include "common/threads/signal.h"

namespace orv::TzelUtils {

// Waits for one of the signals and takes it; events are handled meanwhile, so that windows go on
// working. Returns false on a timeout and when the program is asked to quit.
ZELCOMMON_EXPORT bool SleepMsg(int milliseconds, const std::vector<TzelSignal*>& signalsToTake);

}  // namespace orv::TzelUtils
