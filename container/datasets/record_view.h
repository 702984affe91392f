// The records of a table that a filter lets through, in their order.
#pragma once

#include <memory>

#include "container/datasets/record_table.h"

namespace orv {

class TRecordView {
 public:
  explicit TRecordView(std::shared_ptr<const TRecordTable> table) : FTable(std::move(table)) {}

  // Without conditions every record is there.
  void SetConditions(std::vector<TFieldCondition> conditions);

  size_t Count() const;
  TRecordId IdAt(size_t row) const;
  // The row of the record, or of the first one after it.
  size_t RowOf(TRecordId id) const;
  bool Contains(TRecordId id) const;

 private:
  const std::vector<TRecordId>& Records() const;

  std::shared_ptr<const TRecordTable> FTable;
  std::vector<TFieldCondition> FConditions;
  mutable std::vector<TRecordId> FRecords;
  mutable uint64_t FRevision = 0;
};

}  // namespace orv
