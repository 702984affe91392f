// Who made a printer driver, which further files are installed with it, and whether it renders.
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

// Whether programs can paint on the printer. Others take raw jobs only.
ORVPLATFORM_EXPORT bool HasRenderingLibrary(const std::u16string& printer);

}  // namespace platform
