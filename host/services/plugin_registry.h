// The plug-ins that have registered for something, in the order of their registration, each with
// its data. Destroyed plug-ins are no longer found.
#pragma once

#include <QPointer>
#include <QString>
#include <vector>

namespace orv {

template <typename Plugin = QObject, typename Data = QString>
class TPluginRegistry {
 public:
  struct TEntry {
    QPointer<Plugin> Object;
    Data Value;
  };

  // Throws std::bad_cast for an object that is no Plugin.
  void Register(QObject& plugin, Data value = {}) {
    FEntries.push_back({&dynamic_cast<Plugin&>(plugin), std::move(value)});
  }
  void UnRegister(const QObject& plugin) {
    std::erase_if(FEntries, [&](const TEntry& entry) { return entry.Object.data() == &plugin; });
  }

  std::vector<TEntry> Entries() const {
    std::vector<TEntry> alive = FEntries;
    std::erase_if(alive, [](const TEntry& entry) { return !entry.Object; });
    return alive;
  }
  // The first entry for which `fits` is true, or an empty entry.
  TEntry Find(auto fits) const {
    for (const TEntry& entry : FEntries)
      if (entry.Object && fits(entry)) return entry;
    return {};
  }
  TEntry First() const {
    return Find([](const TEntry&) { return true; });
  }

 private:
  std::vector<TEntry> FEntries;
};

}  // namespace orv
