#include "container/datasets/record_table.h"

#include <algorithm>

#include "container/datasets/error.h"

namespace orv {
namespace {

QString IndexKey(const QVariant& value) {
  return value.toString().toCaseFolded();
}

}  // namespace

bool TFieldCondition::Holds(const TRecordValues& record) const {
  return record[Field].toString().compare(Text, Case) == 0;
}

size_t TRecordTable::IndexOf(TRecordId id) const {
  return std::ranges::lower_bound(FRecords, id, {}, &TRecord::Id) - FRecords.begin();
}

const TRecordValues* TRecordTable::Find(TRecordId id) const {
  const size_t index = IndexOf(id);
  return index < FRecords.size() && FRecords[index].Id == id ? &FRecords[index].Values : nullptr;
}

const std::vector<TRecordId>& TRecordTable::WithText(const TFieldCondition& condition) const {
  const auto [index, isNew] = FIndexes.try_emplace(condition.Field);
  if (isNew) {
    for (const TRecord& record : FRecords)
      index->second[IndexKey(record.Values[condition.Field])].push_back(record.Id);
  }
  static const std::vector<TRecordId> none;
  const auto records = index->second.find(condition.Text.toCaseFolded());
  return records == index->second.end() ? none : records->second;
}

std::vector<TRecordId> TRecordTable::Matching(std::span<const TFieldCondition> conditions) const {
  std::vector<TRecordId> matches;
  if (conditions.empty()) {
    matches.reserve(FRecords.size());
    for (const TRecord& record : FRecords) matches.push_back(record.Id);
    return matches;
  }
  const std::vector<TRecordId>* fewest = nullptr;
  for (const TFieldCondition& condition : conditions) {
    const std::vector<TRecordId>& records = WithText(condition);
    if (!fewest || records.size() < fewest->size()) fewest = &records;
  }
  std::ranges::copy_if(*fewest, std::back_inserter(matches), [&](TRecordId id) {
    const TRecordValues& values = *Find(id);
    return std::ranges::all_of(conditions,
                               [&](const auto& condition) { return condition.Holds(values); });
  });
  return matches;
}

TRecordId TRecordTable::Load(TRecordValues values) {
  values.resize(FFields.size());
  for (auto& [field, index] : FIndexes) index[IndexKey(values[field])].push_back(FLastId + 1);
  FRecords.push_back({++FLastId, std::move(values)});
  ++FRevision;
  return FLastId;
}

TRecordId TRecordTable::Insert(TRecordValues values) {
  StoreInsert(values);
  return Load(std::move(values));
}

void TRecordTable::Update(TRecordId id, TRecordValues values) {
  const TRecordValues* const before = Find(id);
  if (!before) throw EDataSetError("The record has been deleted");
  StoreUpdate(*before, values);
  for (auto& [field, index] : FIndexes) {
    const QString from = IndexKey((*before)[field]);
    const QString to = IndexKey(values[field]);
    if (from == to) continue;
    std::erase(index[from], id);
    std::vector<TRecordId>& records = index[to];
    records.insert(std::ranges::lower_bound(records, id), id);
  }
  FRecords[IndexOf(id)].Values = std::move(values);
  ++FRevision;
}

void TRecordTable::Delete(TRecordId id) {
  const TRecordValues* const values = Find(id);
  if (!values) return;
  StoreDelete(*values);
  for (auto& [field, index] : FIndexes) std::erase(index[IndexKey((*values)[field])], id);
  FRecords.erase(FRecords.begin() + IndexOf(id));
  ++FRevision;
}

}  // namespace orv
