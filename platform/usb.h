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
  std::u16string Name;  // a name for Device::Open, such as "USB#VID_1209&PID_0A01#serial"
  std::u16string Description;
  // The number of the port, counted from 1. The section [UsbPorts] of "devices.ini" preserves it
  // while the printer is disconnected.
  int PortNumber = 0;
  bool IsActive = false;  // whether its device file exists
};

// Returns our printers that are connected and all in "devices.ini", sorted by port number.
// `systemRoot` is for tests, and replaces the computer's "/".
ORVPLATFORM_EXPORT std::vector<UsbPrinter> ListUsbPrinters(
    const std::filesystem::path& systemRoot = "/");

// Reports when a printer of any maker is plugged in or out.
class ORVPLATFORM_EXPORT UsbWatch {
 public:
  enum class Change { Arrival, Removal };

  // Returns null if the system does not support such notifications.
  static std::unique_ptr<UsbWatch> Open();
  virtual ~UsbWatch() = default;

  // A file descriptor that is readable while a report waits.
  virtual int Descriptor() const = 0;
  // Returns the next change without blocking, or nullopt if there is none.
  virtual std::optional<Change> Next() = 0;
};

}  // namespace platform
