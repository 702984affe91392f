// Answers single questions about text files of sections and "key=value" lines. The lines of the
// last file asked about are kept, so whoever writes or deletes such a file calls FreeIniCache.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace thermdrv {

inline constexpr size_t kIniValueSize = 5400;

// The value, cut to `size` - 1 characters, or nothing when the file, the section or the key is
// missing.
std::optional<std::string> FindIniString(std::string_view section, std::string_view key,
                                         std::string_view path, size_t size = kIniValueSize);

// The same with an empty text for what is missing.
std::string ReadIniString(std::string_view section, std::string_view key, std::string_view path,
                          size_t size = kIniValueSize);

void FreeIniCache();

}  // namespace thermdrv
