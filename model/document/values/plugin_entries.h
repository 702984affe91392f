// The list inside the registries of operations and of variables. Its entries each have a Name,
// unique in any letter case, and the Plugin that brought them.
#pragma once

#include <QString>
#include <algorithm>
#include <vector>

namespace orv {

template <typename Entry>
class TPluginEntries : public std::vector<Entry> {
 public:
  // Returns false if the name is already in use.
  bool Add(const Entry& entry) {
    if (Find(entry.Name) != this->end()) return false;
    this->push_back(entry);
    return true;
  }
  void Remove(const QString& name) {
    if (const auto entry = Find(name); entry != this->end()) this->erase(entry);
  }
  void RemoveAll(const void* plugin) {
    std::erase_if(*this, [&](const Entry& entry) { return entry.Plugin == plugin; });
  }

  auto Find(const QString& name) {
    return std::ranges::find_if(*this, [&](const Entry& entry) {
      return entry.Name.compare(name, Qt::CaseInsensitive) == 0;
    });
  }
  // Returns the first entry whose field has this value, or an empty entry.
  const Entry& With(auto Entry::*field, const auto& value) const {
    static const Entry none;
    const auto entry = std::ranges::find(*this, value, field);
    return entry == this->end() ? none : *entry;
  }
  // Returns the class in `field` of the entry with this name, or null.
  template <typename Class>
  const Class* ClassOf(const Class* Entry::*field, const QString& name) {
    const auto entry = Find(name);
    return entry == this->end() ? nullptr : (*entry).*field;
  }
  // Returns the class with this name in `field` of any entry, or null.
  template <typename Class>
  const Class* ClassNamed(const Class* Entry::*field, const QString& className) const {
    for (const Entry& entry : *this) {
      if (className == QLatin1String((entry.*field)->Name)) return entry.*field;
    }
    return nullptr;
  }
  void* FirstPlugin() const {
    const auto entry = std::ranges::find_if(*this, &Entry::Plugin);
    return entry == this->end() ? nullptr : entry->Plugin;
  }
};

}  // namespace orv
