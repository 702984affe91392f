// The file in which the user can assign host devices to the names of ports.
#pragma once

#include "base/root_folder.h"

namespace platform {

inline constexpr char kDevicesSection[] = "Devices";
inline constexpr char kUsbPrefix[] = "USB#";

inline std::filesystem::path DeviceMapFile() {
  return base::RootFolder() / "devices.ini";
}

}  // namespace platform
