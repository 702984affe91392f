// Devices, ports and options are stored under the names of their classes and made again from them.
#pragma once

#include <QString>
#include <algorithm>
#include <memory>
#include <pugixml.hpp>
#include <vector>

namespace orv {

// The stored name of a class and the function that creates its objects. Each concrete class has one
// as its static member kClass.
template <typename Base, typename... Arguments>
struct TStoredClass {
  const char* Name;
  std::unique_ptr<Base> (*Create)(Arguments...);

  template <typename Class>
  static constexpr TStoredClass Of(const char* name) {
    return {name, [](Arguments... arguments) -> std::unique_ptr<Base> {
              return std::make_unique<Class>(arguments...);
            }};
  }
};

inline QString ClassNameOf(pugi::xml_node element) {
  return QString::fromUtf8(element.attribute("Class").value());
}

// Entries in the order of their registration, found by class name in any letter case. Not locked:
// registries are filled before other threads start.
template <typename Entry>
class TClassRegistry {
 public:
  // Returns false if the name is already in use.
  bool Add(const char* name, Entry entry) {
    if (Find(QString::fromLatin1(name))) return false;
    FItems.push_back({QString::fromLatin1(name), std::move(entry)});
    return true;
  }

  void Remove(const char* name) {
    std::erase_if(FItems, [&](const TItem& item) { return item.Is(QString::fromLatin1(name)); });
  }

  void Clear() { FItems.clear(); }

  // The entry of that class name, or null.
  const Entry* Find(const QString& name) const {
    const auto found = std::ranges::find_if(FItems, [&](auto& item) { return item.Is(name); });
    return found == FItems.end() ? nullptr : &found->Value;
  }
  // Returns the first entry whose `member` has this value, or null.
  const Entry* FindBy(auto member, auto value) const {
    for (const TItem& item : FItems)
      if (item.Value.*member == value) return &item.Value;
    return nullptr;
  }

 private:
  struct TItem {
    QString Name;
    Entry Value;

    bool Is(const QString& name) const { return Name.compare(name, Qt::CaseInsensitive) == 0; }
  };

  std::vector<TItem> FItems;
};

}  // namespace orv
