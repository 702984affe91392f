#include "driver/ui/family_lists/speed_lock.h"

#include "base/one_of.h"
#include "driver/ui/frame/controls.h"

namespace thermui {

bool IsSpeedLockedBySwitch6(const PageData& data) {
  return base::IsOneOf(data.Family(), 201, 202, 224, 508, 516, 518) &&
         data.Param("Switch6"_param) != 0;
}

void LockSpeedControls(const PageData& data) {
  Window* const options = data.WindowOf(kOptionsPage);
  if (!options) return;
  const bool free = !IsSpeedLockedBySwitch6(data);
  EnableControls(*options, {1104, 1106, 115}, free);
  EnableControls(*options, {103, 104}, free && data.StockIndex == 0);  // a stock has its own values
}

}  // namespace thermui
