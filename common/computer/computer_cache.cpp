#include "common/computer/computer_cache.h"

namespace orv::TzelUtils {

TzelComputerCacheInfos ComputerCacheInfos;

}  // namespace orv::TzelUtils
