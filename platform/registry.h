// The registry: keys with typed values, kept on disk and shared by all programs of a root folder.
// A key is named by its path, names separated by "\"; letter case does not matter. The file is
// plain text, "registry" in the root folder, and may be edited by hand.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "orvplatform_export.h"

namespace platform {

enum RegistryType : uint32_t { REG_SZ = 1, REG_BINARY = 3, REG_DWORD = 4 };

inline constexpr char16_t kLocalMachine[] = u"HKEY_LOCAL_MACHINE\\";
inline constexpr char16_t kCurrentUser[] = u"HKEY_CURRENT_USER\\";

// A typed value. Data holds the bytes as they were stored; a text ends with its first terminator.
struct ORVPLATFORM_EXPORT RegistryValue {
  uint32_t Type = REG_BINARY;
  std::string Data;

  static RegistryValue Dword(uint32_t value);
  static RegistryValue Text(std::u16string_view text);
  static RegistryValue Binary(const void* data, size_t size);

  // The number; nullopt unless the value is a REG_DWORD of four bytes.
  std::optional<uint32_t> AsDword() const;
  // The text without its terminator; nullopt unless the value is a REG_SZ.
  std::optional<std::u16string> AsText() const;
};

struct NamedRegistryValue {
  std::u16string Name;
  RegistryValue Value;
};

ORVPLATFORM_EXPORT bool RegistryKeyExists(std::u16string_view key);
// The names of the key's direct subkeys, sorted.
ORVPLATFORM_EXPORT std::vector<std::u16string> RegistrySubkeys(std::u16string_view key);
ORVPLATFORM_EXPORT std::optional<RegistryValue> ReadRegistry(std::u16string_view key,
                                                             std::u16string_view name);

// All functions return a result code. Writing a value creates its key. Several values are saved
// together.
ORVPLATFORM_EXPORT uint32_t CreateRegistryKey(std::u16string_view key);
ORVPLATFORM_EXPORT uint32_t WriteRegistry(std::u16string_view key, std::u16string_view name,
                                          RegistryValue value);
ORVPLATFORM_EXPORT uint32_t WriteRegistry(std::u16string_view key,
                                          std::span<const NamedRegistryValue> values);
ORVPLATFORM_EXPORT uint32_t DeleteRegistryValue(std::u16string_view key, std::u16string_view name);
// Deletes the key with its values and all its subkeys.
ORVPLATFORM_EXPORT uint32_t DeleteRegistryKey(std::u16string_view key);

}  // namespace platform
