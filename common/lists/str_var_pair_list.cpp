#include "common/lists/str_var_pair_list.h"

namespace orv {

qsizetype TStrVarPairList::Add(const QString& text, const QVariant& value) {
  if (text.isEmpty()) return -1;
  FEntries.push_back({text, value});
  return Count() - 1;
}

qsizetype TStrVarPairList::IndexOf(const QString& text) const {
  const auto found =
      std::find_if(FEntries.begin(), FEntries.end(), [&](const TzelStrVarEntry& entry) {
        return entry.Key.compare(text, Qt::CaseInsensitive) == 0;
      });
  return found == FEntries.end() ? -1 : found - FEntries.begin();
}

QVariant TStrVarPairList::GetVarValue(const QString& text) const {
  const qsizetype index = IndexOf(text);
  return index < 0 ? QVariant() : FEntries[index].Value;
}

void TStrVarPairList::SetVarValue(const QString& text, const QVariant& value) {
  const qsizetype index = IndexOf(text);
  if (index >= 0) FEntries[index].Value = value;
}

void TStrVarPairList::Delete(qsizetype index) {
  FEntries.at(index);
  FEntries.erase(FEntries.begin() + index);
}

void TStrVarPairList::Delete(const QString& text) {
  const qsizetype index = IndexOf(text);
  if (index >= 0) Delete(index);
}

}  // namespace orv
