// Reads single values from text files of sections and "key=value" lines. The last file read is
// cached, so call FreeIniCache after writing or deleting such a file.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace thermdrv {

inline constexpr size_t kIniValueSize = 5400;

// The value, cut to `size` - 1 characters, or nullopt when the file, the section or the key is
// missing.
std::optional<std::string> FindIniString(std::string_view section, std::string_view key,
                                         std::string_view path, size_t size = kIniValueSize);

// As FindIniString, but returns an empty text when the file, the section or the key is missing.
std::string ReadIniString(std::string_view section, std::string_view key, std::string_view path,
                          size_t size = kIniValueSize);

void FreeIniCache();

}  // namespace thermdrv
