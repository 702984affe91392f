// Texts and numbers that are kept for objects. An object is identified by its address alone; the
// maps never look into it and never free it.
#pragma once

#include <QString>
#include <QStringList>
#include <cstdint>
#include <stdexcept>
#include <unordered_map>
#include <vector>

#include "zelcommon_export.h"

namespace orv {

// The base class of the maps.
template <typename TEntry>
class TObjectMap {
 public:
  using TKey = const void*;

  size_t Size() const { return FEntries.size(); }
  bool IsEmpty() const { return FEntries.empty(); }
  bool ContainsKey(TKey key) const { return FEntries.contains(key); }
  bool ContainsValue(const QString& value) const {
    return FindKey(&TEntry::Value, value).has_value();
  }
  std::vector<TKey> KeySet() const {
    std::vector<TKey> keys;
    for (const auto& [key, entry] : FEntries) keys.push_back(key);
    return keys;
  }

  // An object or a value without an entry throws std::out_of_range, here and below.
  QString GetValue(TKey key) const { return Entry(key).Value; }
  TKey KeyOfValue(const QString& value) const { return KeyOf(&TEntry::Value, value); }

  void Remove(TKey key) { FEntries.erase(key); }
  void Clear() { FEntries.clear(); }

 protected:
  const TEntry& Entry(TKey key) const {
    const auto found = FEntries.find(key);
    if (found == FEntries.end()) throw std::out_of_range("The map has no such element");
    return found->second;
  }

  template <typename T>
  TKey KeyOf(T TEntry::*member, const T& value) const {
    if (const auto key = FindKey(member, value)) return *key;
    throw std::out_of_range("The map has no such element");
  }

  // Removes and returns the entry of an object. Returns a new entry if the object has none.
  TEntry Take(TKey key) {
    const auto node = FEntries.extract(key);
    return node ? node.mapped() : TEntry();
  }

  std::unordered_map<TKey, TEntry> FEntries;

 private:
  template <typename T>
  std::optional<TKey> FindKey(T TEntry::*member, const T& value) const {
    for (const auto& [key, entry] : FEntries) {
      if (entry.*member == value) return key;
    }
    return std::nullopt;
  }
};

struct TzelHashEntry {
  QString Value;
  QStringList Values;
};

// Stores a text for each object, and any number of further texts by index.
class ZELCOMMON_EXPORT TzelObjStrHashMap : public TObjectMap<TzelHashEntry> {
 public:
  void PutValue(TKey key, const QString& value) { FEntries[key].Value = value; }
  // The texts below the index that were never set are empty.
  void PutValue(TKey key, qsizetype index, const QString& value);
  void PutAll(const TzelObjStrHashMap& source);

  using TObjectMap::GetValue;
  // Returns a text of the object by its index, or an empty text for an invalid index.
  QString GetValue(TKey key, qsizetype index) const { return Entry(key).Values.value(index); }

  QString Extract(TKey key) { return Take(key).Value; }
  QString Extract(TKey key, qsizetype index) { return Take(key).Values.value(index); }

  // Returns whether both maps contain the same objects with the same texts. Texts with an index are
  // ignored.
  bool MapEquals(const TzelObjStrHashMap& other) const;
};

struct TzelHashEntry2 {
  QString Value;
  intptr_t ObjectIdx = -1;
};

// Stores a text and a number for each object. Setting one of them does not change the other.
class TzelObjStrIntHashMap : public TObjectMap<TzelHashEntry2> {
 public:
  void PutValue(TKey key, const QString& value) { FEntries[key].Value = value; }
  void PutIDValue(TKey key, intptr_t value) { FEntries[key].ObjectIdx = value; }
  void PutValues(TKey key, const QString& text, intptr_t number) { FEntries[key] = {text, number}; }

  intptr_t GetIDValue(TKey key) const { return Entry(key).ObjectIdx; }
  TKey KeyOfIDValue(intptr_t value) const { return KeyOf(&TzelHashEntry2::ObjectIdx, value); }

  QString Extract(TKey key) { return Take(key).Value; }
  intptr_t ExtractID(TKey key) { return Take(key).ObjectIdx; }
};

}  // namespace orv
