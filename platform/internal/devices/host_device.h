// Which host device a port's name stands for.
#pragma once

#include <filesystem>
#include <string_view>

namespace platform {

// "COM1" for "\\.\com1:".
std::u16string PlainDeviceName(std::u16string_view name);

// Empty when there is none. `name` is a plain one.
std::filesystem::path HostDevice(std::u16string_view name);

}  // namespace platform
