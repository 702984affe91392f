#include "container/datasets/record_view.h"

#include <algorithm>

namespace orv {

void TRecordView::SetConditions(std::vector<TFieldCondition> conditions) {
  FConditions = std::move(conditions);
  FRecords = FConditions.empty() ? std::vector<TRecordId>() : FTable->Matching(FConditions);
  FRevision = FTable->Revision();
}

// Another cursor may have changed records meanwhile.
const std::vector<TRecordId>& TRecordView::Records() const {
  if (FRevision != FTable->Revision()) {
    FRecords = FTable->Matching(FConditions);
    FRevision = FTable->Revision();
  }
  return FRecords;
}

size_t TRecordView::Count() const {
  return FConditions.empty() ? FTable->Count() : Records().size();
}

TRecordId TRecordView::IdAt(size_t row) const {
  return FConditions.empty() ? FTable->IdAt(row) : Records()[row];
}

size_t TRecordView::RowOf(TRecordId id) const {
  if (FConditions.empty()) return FTable->IndexOf(id);
  return std::ranges::lower_bound(Records(), id) - Records().begin();
}

bool TRecordView::Contains(TRecordId id) const {
  const size_t row = RowOf(id);
  return row < Count() && IdAt(row) == id;
}

}  // namespace orv
