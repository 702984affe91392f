// The sorted and filtered records of a table.
#pragma once

#include <memory>

#include "container/datasets/record_table.h"

namespace orv {

class TRecordView {
 public:
  explicit TRecordView(std::shared_ptr<const TRecordTable> table) : FTable(std::move(table)) {}

  // A record must meet all conditions of one alternative. If there are no alternatives, all records
  // are included.
  using TAlternatives = std::vector<std::vector<TFieldCondition>>;
  void SetAlternatives(TAlternatives alternatives);

  size_t Count() const;
  TRecordId IdAt(size_t row) const;
  // The row of the record, or of the first one after it.
  size_t RowOf(TRecordId id) const;
  bool Contains(TRecordId id) const;

 private:
  const std::vector<TRecordId>& Records() const;
  std::vector<TRecordId> Matching() const;

  std::shared_ptr<const TRecordTable> FTable;
  TAlternatives FAlternatives;
  mutable std::vector<TRecordId> FRecords;
  mutable uint64_t FRevision = 0;
};

}  // namespace orv
