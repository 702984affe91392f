// The registry in memory, and its text form on disk.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "platform/registry.h"

namespace platform {

struct RegistryNode {
  std::u16string Name;
  // The keys of both maps are folded names, so names are listed in that order.
  std::map<std::u16string, NamedRegistryValue, std::less<>> Values;
  std::map<std::u16string, std::unique_ptr<RegistryNode>, std::less<>> Subkeys;

  const RegistryNode* Find(std::u16string_view path) const;
  RegistryNode& Create(std::u16string_view path);
  // Removes the key and its subkeys. Returns false if it does not exist.
  bool Remove(std::u16string_view path);
};

// Returns whether a key with this path can be stored.
bool IsRegistryPath(std::u16string_view path);

std::string RegistryToText(const RegistryNode& root);

struct ParsedRegistry {
  RegistryNode Root;
  bool Damaged = false;  // unreadable lines were left out
};
ParsedRegistry RegistryFromText(std::string_view text);

}  // namespace platform
