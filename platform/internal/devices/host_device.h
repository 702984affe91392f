// Finds the host device for the name of a port.
#pragma once

#include <filesystem>
#include <string_view>

namespace platform {

// The name without its "\\.\" prefix, trailing colon and USB pipe: "COM1" for "\\.\COM1:".
std::u16string PlainDeviceName(std::u16string_view name);

// Returns the path of the host device for a name from PlainDeviceName. It is empty if there is
// none.
std::filesystem::path HostDevice(std::u16string_view name);

}  // namespace platform
