#include "common/lists/object_maps.h"

namespace orv {

void TzelObjStrHashMap::PutValue(TKey key, qsizetype index, const QString& value) {
  if (index < 0) throw std::out_of_range("Negative index of a text");
  QStringList& values = FEntries[key].Values;
  if (index >= values.size()) values.resize(index + 1);
  values[index] = value;
}

void TzelObjStrHashMap::PutAll(const TzelObjStrHashMap& source) {
  for (const auto& [key, entry] : source.FEntries) PutValue(key, entry.Value);
}

bool TzelObjStrHashMap::MapEquals(const TzelObjStrHashMap& other) const {
  return Size() == other.Size() &&
         std::all_of(FEntries.begin(), FEntries.end(), [&](const auto& each) {
           const auto found = other.FEntries.find(each.first);
           return found != other.FEntries.end() && found->second.Value == each.second.Value;
         });
}

}  // namespace orv
