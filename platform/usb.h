// Our printers on the computer's USB, and their coming and going.
#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "orvplatform_export.h"

namespace platform {

struct UsbPrinter {
  std::u16string Name;  // "USB#VID_1209&PID_0A01#serial", as Device::Open takes it
  std::u16string Description;
  // From 1. The section [UsbPorts] of "devices.ini" keeps it while the printer is unplugged.
  int PortNumber = 0;
  bool IsActive = false;  // its device file is there
};

// Those that are plugged in, and those that "devices.ini" names, by rising port number. Tests give
// a folder that stands for the computer's "/".
ORVPLATFORM_EXPORT std::vector<UsbPrinter> ListUsbPrinters(
    const std::filesystem::path& systemRoot = "/");

// Reports printers of any maker.
class ORVPLATFORM_EXPORT UsbWatch {
 public:
  enum class Change { Arrival, Removal };

  // Null when the system sends no such reports.
  static std::unique_ptr<UsbWatch> Open();
  virtual ~UsbWatch() = default;

  // Readable while a report waits.
  virtual int Descriptor() const = 0;
  // Never blocks. Nothing when no more arrivals or removals wait.
  virtual std::optional<Change> Next() = 0;
};

}  // namespace platform
