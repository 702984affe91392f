// A registry of classes with their names and a default class. There is one for ciphers and one for
// hashes.
#pragma once

#include <algorithm>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "base/ascii.h"
#include "container/ciphers/protection/protection.h"

namespace orv {

template <typename Class>
struct ClassEntry {
  std::string Name;
  std::string Description;
  const Class* Reference;
};

// `Class` must have a member ClassName. The registry can be used from any thread.
template <typename Class>
class ClassRegistry {
 public:
  using Entry = ClassEntry<Class>;

  ClassRegistry(std::vector<Entry> entries, const Class& first)
      : FEntries(std::move(entries)), FFirstDefault(first), FDefault(&first) {}

  // An empty name becomes the plain name of the class. Replaces an earlier entry of the class.
  bool Register(const Class* reference, std::string_view name, std::string_view description) {
    if (!reference) return false;
    const size_t begin = std::min(name.find_first_not_of(' '), name.size());
    name = name.substr(begin, name.find_last_not_of(' ') + 1 - begin);
    if (name.empty()) name = GetPlainClassName(reference->ClassName);
    Entry entry = {std::string(name), std::string(description), reference};
    const std::lock_guard lock(FMutex);
    const auto known = std::find_if(FEntries.begin(), FEntries.end(),
                                    [&](const Entry& e) { return e.Reference == reference; });
    if (known == FEntries.end())
      FEntries.push_back(std::move(entry));
    else
      *known = std::move(entry);
    return true;
  }

  bool Unregister(const Class* reference) {
    const std::lock_guard lock(FMutex);
    return std::erase_if(FEntries, [&](const Entry& e) { return e.Reference == reference; }) > 0;
  }

  std::vector<Entry> List() const {
    const std::lock_guard lock(FMutex);
    return FEntries;
  }

  // Finds a class by its registered name, its class name or the part of the latter behind "_". The
  // search is case-insensitive. Returns null if there is none.
  const Class* Find(std::string_view name) const {
    name = GetShortClassName(name);
    const std::lock_guard lock(FMutex);
    for (const Entry& entry : FEntries)
      if (base::EqualIgnoringCase(GetShortClassName(entry.Reference->ClassName), name))
        return entry.Reference;
    for (const Entry& entry : FEntries)
      if (base::EqualIgnoringCase(entry.Name, name)) return entry.Reference;
    return nullptr;
  }

  std::string NameOf(const Class& reference) const {
    const std::lock_guard lock(FMutex);
    for (const Entry& entry : FEntries)
      if (entry.Reference == &reference) return entry.Name;
    return std::string(GetShortClassName(reference.ClassName));
  }

  const Class& Default() const {
    const std::lock_guard lock(FMutex);
    return *FDefault;
  }

  // Sets the default class. Null restores the original one.
  void SetDefault(const Class* reference) {
    const std::lock_guard lock(FMutex);
    FDefault = reference ? reference : &FFirstDefault;
  }

 private:
  mutable std::mutex FMutex;
  std::vector<Entry> FEntries;
  const Class& FFirstDefault;
  const Class* FDefault;
};

}  // namespace orv
