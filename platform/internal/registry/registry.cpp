#include "platform/registry.h"

#include <algorithm>
#include <mutex>
#include <system_error>

#include "base/file_lock.h"
#include "base/little_endian.h"
#include "base/root_folder.h"
#include "base/safe_file.h"
#include "base/scope_guard.h"
#include "platform/bulk_changes.h"
#include "platform/internal/files/file_watch.h"
#include "platform/internal/registry/tree.h"
#include "platform/names.h"
#include "platform/types.h"

namespace platform {
namespace {

// Caches the registry of the root folder, and reads it again when its file has changed.
class Store {
 public:
  template <typename F>
  auto Read(F read) {
    const std::lock_guard guard(FLock);
    try {
      Refresh();
    } catch (const std::system_error&) {
      return decltype(read(FRegistry.Root)){};
    }
    return read(FRegistry.Root);
  }

  // Changes the registry. `change` returns a result code. Unless it is success, the file is not
  // written.
  template <typename F>
  uint32_t Change(F change) {
    const std::lock_guard guard(FLock);
    try {
      const base::FileLock lock(base::RootFolder() / "registry.lock");
      Refresh();
      if (const uint32_t result = change(FRegistry.Root); result != ERROR_SUCCESS) return result;
      Save();
      return ERROR_SUCCESS;
    } catch (const std::system_error& error) {
      FWatch.Forget();  // the registry in memory may differ from the file
      return ErrorOf(error);
    }
  }

 private:
  static std::filesystem::path FilePath() { return base::RootFolder() / "registry"; }

  void Refresh() {
    if (FWatch.IsCurrent(FilePath())) return;
    FWatch.Remember(FilePath());
    base::ScopeGuard unread([&] { FWatch.Forget(); });
    FRegistry = RegistryFromText(ReadIfThere(FilePath()));
    unread.Dismiss();
  }

  void Save() {
    if (FRegistry.Damaged) {
      std::filesystem::copy_file(FilePath(), FilePath().string() + ".damaged",
                                 std::filesystem::copy_options::overwrite_existing);
      FRegistry.Damaged = false;
    }
    base::WriteFileSafely(FilePath(), RegistryToText(FRegistry.Root));
    FWatch.Remember(FilePath());
  }

  std::mutex FLock;
  FileWatch FWatch;
  ParsedRegistry FRegistry;
};

// Never destroyed, because threads of the spooler may run longer than the program's main function.
Store& TheStore() {
  static Store& store = *new Store;
  return store;
}

void SetValue(RegistryNode& node, const std::u16string& name, const RegistryValue& value) {
  const auto text = value.AsText();
  node.Values[FoldName(name)] = {name, text ? RegistryValue::Text(*text) : value};
}

}  // namespace

RegistryValue RegistryValue::Dword(uint32_t value) {
  return {REG_DWORD, {reinterpret_cast<char*>(&value), sizeof value}};
}

RegistryValue RegistryValue::Text(std::u16string_view text) {
  const std::u16string terminated(text.substr(0, text.find(u'\0')));
  return {REG_SZ,
          {reinterpret_cast<const char*>(terminated.c_str()),
           (terminated.size() + 1) * sizeof(char16_t)}};
}

RegistryValue RegistryValue::Binary(const void* data, size_t size) {
  return {REG_BINARY, {static_cast<const char*>(data), size}};
}

std::optional<uint32_t> RegistryValue::AsDword() const {
  if (Type != REG_DWORD || Data.size() != sizeof(uint32_t)) return std::nullopt;
  return base::LoadLe<uint32_t>(Data.data());
}

std::optional<std::u16string> RegistryValue::AsText() const {
  if (Type != REG_SZ) return std::nullopt;
  std::u16string text(Data.size() / sizeof(char16_t), u'\0');
  std::memcpy(text.data(), Data.data(), text.size() * sizeof(char16_t));
  text.resize(std::min(text.find(u'\0'), text.size()));
  return text;
}

bool RegistryKeyExists(std::u16string_view key) {
  return TheStore().Read([&](const RegistryNode& root) { return root.Find(key) != nullptr; });
}

std::vector<std::u16string> RegistrySubkeys(std::u16string_view key) {
  return TheStore().Read([&](const RegistryNode& root) {
    std::vector<std::u16string> names;
    if (const RegistryNode* const node = root.Find(key))
      for (const auto& [folded, subkey] : node->Subkeys) names.push_back(subkey->Name);
    return names;
  });
}

std::optional<RegistryValue> ReadRegistry(std::u16string_view key, std::u16string_view name) {
  return TheStore().Read([&](const RegistryNode& root) -> std::optional<RegistryValue> {
    const RegistryNode* const node = root.Find(key);
    if (!node) return std::nullopt;
    const auto found = node->Values.find(FoldName(name));
    if (found == node->Values.end()) return std::nullopt;
    return found->second.Value;
  });
}

uint32_t CreateRegistryKey(std::u16string_view key) {
  if (!IsRegistryPath(key)) return ERROR_INVALID_NAME;
  if (RegistryKeyExists(key)) return ERROR_SUCCESS;
  return TheStore().Change([&](RegistryNode& root) {
    root.Create(key);
    return ERROR_SUCCESS;
  });
}

uint32_t WriteRegistry(std::u16string_view key, std::u16string_view name, RegistryValue value) {
  const NamedRegistryValue entry{std::u16string(name), std::move(value)};
  return WriteRegistry(key, {&entry, 1});
}

uint32_t WriteRegistry(std::u16string_view key, std::span<const NamedRegistryValue> values) {
  if (!IsRegistryPath(key)) return ERROR_INVALID_NAME;
  return TheStore().Change([&](RegistryNode& root) {
    RegistryNode& node = root.Create(key);
    for (const NamedRegistryValue& entry : values) SetValue(node, entry.Name, entry.Value);
    return ERROR_SUCCESS;
  });
}

uint32_t ChangeRegistry(std::u16string_view key, const RegistryChange& change) {
  const auto below = [&](const std::u16string& name) { return std::u16string(key) + u'\\' + name; };
  const auto isSubkey = [&](const std::u16string& name) {
    return IsRegistryPath(name) && IsRegistryPath(below(name));
  };
  if (!std::ranges::all_of(change.DeletedKeys, isSubkey) ||
      !std::ranges::all_of(change.Writes, isSubkey, &RegistryChange::Write::Key))
    return ERROR_INVALID_NAME;
  return TheStore().Change([&](RegistryNode& root) {
    for (const std::u16string& name : change.DeletedKeys) root.Remove(below(name));
    for (const RegistryChange::Write& write : change.Writes)
      SetValue(root.Create(below(write.Key)), write.Name, write.Value);
    return ERROR_SUCCESS;
  });
}

uint32_t DeleteRegistryValue(std::u16string_view key, std::u16string_view name) {
  return TheStore().Change([&](RegistryNode& root) {
    auto* const node = const_cast<RegistryNode*>(root.Find(key));
    return node && node->Values.erase(FoldName(name)) > 0 ? ERROR_SUCCESS : ERROR_FILE_NOT_FOUND;
  });
}

uint32_t DeleteRegistryKey(std::u16string_view key) {
  return TheStore().Change(
      [&](RegistryNode& root) { return root.Remove(key) ? ERROR_SUCCESS : ERROR_FILE_NOT_FOUND; });
}

}  // namespace platform
