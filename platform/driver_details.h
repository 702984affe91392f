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

// Stores details of a driver that AddPrinterDriverW has added. Failures set the last error.
ORVPLATFORM_EXPORT bool SetDriverDetails(const DriverDetails& details);
// The details of the printer's driver. Returns nullopt, with the last error set, on failure.
ORVPLATFORM_EXPORT std::optional<DriverDetails> GetDriverDetails(Handle printer);

// Returns whether the printer's driver can render pages. Other printers only accept raw data.
ORVPLATFORM_EXPORT bool HasRenderingLibrary(const std::u16string& printer);

}  // namespace platform
