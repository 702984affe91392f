// Who made a printer driver, and which further files are installed with it.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/types.h"

namespace platform {

struct DriverDetails {
  std::u16string Name;
  std::u16string Manufacturer;
  std::vector<std::u16string> DependentFiles;  // stored paths
};

// For a driver that AddPrinterDriverW has added. Failures leave the last error.
ORVPLATFORM_EXPORT bool SetDriverDetails(const DriverDetails& details);
ORVPLATFORM_EXPORT std::optional<DriverDetails> GetDriverDetails(Handle printer);

}  // namespace platform
