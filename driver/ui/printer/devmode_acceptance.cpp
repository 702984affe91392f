#include "driver/ui/printer/devmode_acceptance.h"

#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/devmode/private_part.h"
#include "driver/modeldb/shared_names.h"

namespace thermui {

DevModeVerdict AcceptDevMode(platform::DEVMODEW& devMode) {
  if (!IsDriverDevMode(devMode)) return DevModeVerdict::Foreign;
  constexpr int kLabelProgram = 3, kVersionOffset = 500;
  const PrivatePart<platform::DEVMODEW> own(devMode);
  const int version = own.CreatorVersion();
  if (own.Mode() == kLabelProgram ||
      own.Mode() == (version > kVersionOffset ? version - kVersionOffset : version)) {
    StampDevModeChecksum(devMode);
    return DevModeVerdict::Own;
  }
  return CheckDevModeChecksum(devMode) ? DevModeVerdict::Own : DevModeVerdict::Damaged;
}

}  // namespace thermui
