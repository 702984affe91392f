// Settings files in the INI format. Names of sections and keys are case-insensitive. Unknown parts,
// such as comments and sections of other programs, are preserved.
#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "orvplatform_export.h"

namespace platform {

class ORVPLATFORM_EXPORT ProfileFile {
 public:
  ProfileFile() = default;
  // Reads the file. A missing file is treated like an empty one. Throws std::system_error if it
  // cannot be read.
  explicit ProfileFile(const std::filesystem::path& path);

  // The key's value without surrounding blanks and quotes. Returns nullopt when there is no such
  // key.
  std::optional<std::string> Get(std::string_view section, std::string_view key) const;
  // The names of all sections, in file order.
  std::vector<std::string> Sections() const;
  // The names of the section's keys, in file order.
  std::vector<std::string> Keys(std::string_view section) const;

  void Set(std::string_view section, std::string_view key, std::string_view value);
  void DeleteKey(std::string_view section, std::string_view key);

  // Throws std::system_error if the file cannot be written. The old file remains unchanged in that
  // case.
  void Save(const std::filesystem::path& path) const;

 private:
  std::optional<size_t> FindSection(std::string_view name) const;
  std::optional<size_t> FindKey(std::string_view section, std::string_view key) const;
  size_t SectionEnd(size_t line) const;

  std::vector<std::string> FLines;
};

// Reads one value; `fallback` when it is missing. The file is read again only when it has changed.
ORVPLATFORM_EXPORT std::string GetPrivateProfileStringA(std::string_view section,
                                                        std::string_view key,
                                                        std::string_view fallback,
                                                        const std::filesystem::path& file);
// The number at the start of the value, or 0 without one. `fallback` when the value is missing.
ORVPLATFORM_EXPORT int32_t GetPrivateProfileIntA(std::string_view section, std::string_view key,
                                                 int32_t fallback,
                                                 const std::filesystem::path& file);
ORVPLATFORM_EXPORT bool WritePrivateProfileStringA(std::string_view section, std::string_view key,
                                                   std::string_view value,
                                                   const std::filesystem::path& file);

}  // namespace platform
