// Finds the current record of a dataset again after its records were read anew: it may stand at
// another place, and some of its values may have changed.
#pragma once

#include <QVariant>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class TDataSet;

class ZELOBJECTSDB_EXPORT TRecordIdentity {
 public:
  // Stands for no record: GoTo then leaves the dataset where it is.
  TRecordIdentity() = default;
  explicit TRecordIdentity(const TDataSet& records);

  // Moves the dataset to the record. Returns false and moves nothing when the record is gone or
  // could be one of several.
  bool GoTo(TDataSet& records) const;

 private:
  struct TValue {
    QString Field;
    QVariant Value;
    bool IsOwn = true;  // no other record has it
  };
  std::vector<TValue> FValues;
};

}  // namespace orv
