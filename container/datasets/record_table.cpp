#include "container/datasets/record_table.h"

#include <algorithm>

#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "container/datasets/text_order.h"

namespace orv {

namespace {

double NumberOf(const QVariant& value, bool* isNumber) {
  if (value.typeId() != QMetaType::QString) return value.toDouble(isNumber);
  QString text = value.toString();
  if (text.count(u',') == 1) text.replace(u',', u'.');
  return text.toDouble(isNumber);
}

// Compares the value with a text. Numbers are compared by their value, even in a text column.
std::partial_ordering Compare(const QVariant& value, const QString& text) {
  if (value.isNull()) return std::partial_ordering::unordered;
  bool isNumber = false;
  bool wantsNumber = false;
  const double number = NumberOf(value, &isNumber);
  const double wantedNumber = NumberOf(text, &wantsNumber);
  if (isNumber && wantsNumber) return number <=> wantedNumber;
  QVariant wanted(text);
  if (!wanted.convert(value.metaType())) return std::partial_ordering::unordered;
  const QPartialOrdering order = QVariant::compare(value, wanted);
  if (order == QPartialOrdering::Unordered) return std::partial_ordering::unordered;
  return (order > 0) - (order < 0) <=> 0;
}

// "*" and "%" stand for any characters.
bool IsLike(const QString& text, QString pattern) {
  const QStringList parts = pattern.replace(u'%', u'*').split(u'*');
  if (parts.size() == 1) return text.compare(pattern, Qt::CaseInsensitive) == 0;
  if (!text.startsWith(parts.first(), Qt::CaseInsensitive)) return false;
  qsizetype end = parts.first().size();
  for (const QString& part : parts.mid(1, parts.size() - 2)) {
    const qsizetype found = text.indexOf(part, end, Qt::CaseInsensitive);
    if (found < 0) return false;
    end = found + part.size();
  }
  return text.sliced(end).endsWith(parts.last(), Qt::CaseInsensitive);
}

}  // namespace

bool TFieldCondition::Holds(const TRecordValues& record) const {
  const QVariant& value = record[Field];
  if (Comparison == TComparison::Like) return IsLike(value.toString(), Text);
  const bool isEquality = Comparison == TComparison::Equal || Comparison == TComparison::NotEqual;
  const std::partial_ordering order = isEquality ? value.toString().compare(Text, Case) <=> 0
                                      : TextOrder && !value.isNull()
                                          ? TextOrder->Relation(value.toString(), Text, Case)
                                          : Compare(value, Text);
  switch (Comparison) {
    case TComparison::NotEqual:
      return order != 0;
    case TComparison::Less:
      return order < 0;
    case TComparison::LessOrEqual:
      return order <= 0;
    case TComparison::Greater:
      return order > 0;
    case TComparison::GreaterOrEqual:
      return order >= 0;
    default:
      return order == 0;
  }
}

QString TRecordTable::TIndexKind::Key(const QString& text) const {
  return Case == Qt::CaseSensitive ? text : text.toCaseFolded();
}

size_t TRecordTable::IndexOf(TRecordId id) const {
  // While no record was deleted, the ids are the positions, counted from 1.
  if (id > 0 && id <= std::ssize(FRecords) && FRecords[id - 1].Id == id) return id - 1;
  return std::ranges::lower_bound(FRecords, id, {}, &TRecord::Id) - FRecords.begin();
}

const TRecordValues* TRecordTable::Find(TRecordId id) const {
  const size_t index = IndexOf(id);
  return index < FRecords.size() && FRecords[index].Id == id ? &FRecords[index].Values : nullptr;
}

const std::vector<TRecordId>& TRecordTable::WithText(const TFieldCondition& condition) const {
  const TIndexKind kind{condition.Field, condition.Case};
  const auto [index, isNew] = FIndexes.try_emplace(kind);
  if (isNew) {
    for (const TRecord& record : FRecords)
      index->second[kind.Key(record.Values)].push_back(record.Id);
  }
  static const std::vector<TRecordId> none;
  const auto records = index->second.find(kind.Key(condition.Text));
  return records == index->second.end() ? none : records->second;
}

std::vector<TRecordId> TRecordTable::Matching(std::span<const TFieldCondition> conditions) const {
  // Uses the index of the condition with the fewest matching records. These need no further check
  // of that condition.
  const TFieldCondition* best = nullptr;
  const std::vector<TRecordId>* candidates = nullptr;
  for (const TFieldCondition& condition : conditions) {
    if (condition.Comparison != TComparison::Equal) continue;
    const std::vector<TRecordId>& records = WithText(condition);
    if (best && records.size() >= candidates->size()) continue;
    best = &condition;
    candidates = &records;
  }
  if (best && conditions.size() == 1) return *candidates;

  std::vector<TRecordId> matches;
  const auto add = [&](TRecordId id, const TRecordValues& values) {
    const auto holds = [&](const TFieldCondition& condition) {
      return &condition == best || condition.Holds(values);
    };
    if (std::ranges::all_of(conditions, holds)) matches.push_back(id);
  };
  if (best) {
    for (const TRecordId id : *candidates) add(id, *Find(id));
  } else {
    for (const TRecord& record : FRecords) add(record.Id, record.Values);
  }
  return matches;
}

TRecordId TRecordTable::Load(TRecordValues values) {
  values.resize(FFields.size());
  for (auto& [kind, index] : FIndexes) index[kind.Key(values)].push_back(FLastId + 1);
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
  if (!before) throw EDataSetError(Tr("The record is no longer in the database"));
  StoreUpdate(*before, values);
  for (auto& [kind, index] : FIndexes) {
    const QString from = kind.Key(*before);
    const QString to = kind.Key(values);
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
  for (auto& [kind, index] : FIndexes) std::erase(index[kind.Key(*values)], id);
  FRecords.erase(FRecords.begin() + IndexOf(id));
  ++FRevision;
}

}  // namespace orv
