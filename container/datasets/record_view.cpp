#include "container/datasets/record_view.h"

#include <algorithm>
#include <set>

namespace orv {

void TRecordView::SetAlternatives(TAlternatives alternatives) {
  FAlternatives = std::move(alternatives);
  FRecords = Matching();
  FRevision = FTable->Revision();
}

std::vector<TRecordId> TRecordView::Matching() const {
  if (FAlternatives.size() == 1) return FTable->Matching(FAlternatives.front());
  std::set<TRecordId> records;
  for (const std::vector<TFieldCondition>& conditions : FAlternatives) {
    const std::vector<TRecordId> matching = FTable->Matching(conditions);
    records.insert(matching.begin(), matching.end());
  }
  return {records.begin(), records.end()};
}

// Updates the list first, because another cursor may have changed records.
const std::vector<TRecordId>& TRecordView::Records() const {
  if (FRevision != FTable->Revision()) {
    FRecords = Matching();
    FRevision = FTable->Revision();
  }
  return FRecords;
}

size_t TRecordView::Count() const {
  return FAlternatives.empty() ? FTable->Count() : Records().size();
}

TRecordId TRecordView::IdAt(size_t row) const {
  return FAlternatives.empty() ? FTable->IdAt(row) : Records()[row];
}

size_t TRecordView::RowOf(TRecordId id) const {
  if (FAlternatives.empty()) return FTable->IndexOf(id);
  return std::ranges::lower_bound(Records(), id) - Records().begin();
}

bool TRecordView::Contains(TRecordId id) const {
  const size_t row = RowOf(id);
  return row < Count() && IdAt(row) == id;
}

}  // namespace orv
