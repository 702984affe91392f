// Which host device a port's name stands for.
#pragma once

#include <filesystem>
#include <string_view>

namespace platform {

// The name without its "\\.\" prefix, trailing colon and USB pipe: "COM1" for "\\.\COM1:".
std::u16string PlainDeviceName(std::u16string_view name);

// The path of the host device for a name from PlainDeviceName. Empty when there is none.
std::filesystem::path HostDevice(std::u16string_view name);

}  // namespace platform
