// Lists our printers on the computer's USB, and reports when a printer is plugged in or out.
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
  bool IsActive = false;  // its device file exists
};

// The printers that are plugged in and those that "devices.ini" names, sorted by port number. Tests
// pass a folder that stands for the computer's "/".
ORVPLATFORM_EXPORT std::vector<UsbPrinter> ListUsbPrinters(
    const std::filesystem::path& systemRoot = "/");

// Reports when a printer of any maker is plugged in or out.
class ORVPLATFORM_EXPORT UsbWatch {
 public:
  enum class Change { Arrival, Removal };

  // Null when the system sends no such reports.
  static std::unique_ptr<UsbWatch> Open();
  virtual ~UsbWatch() = default;

  // A file descriptor that is readable while a report waits.
  virtual int Descriptor() const = 0;
  // Never blocks. Nothing when no more arrivals or removals wait.
  virtual std::optional<Change> Next() = 0;
};

}  // namespace platform
