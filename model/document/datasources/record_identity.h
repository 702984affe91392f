// Finds the previously current record after the records of a dataset were read again. Its position
// and some of its values may have changed.
#pragma once

#include <QVariant>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class TDataSet;

class ZELOBJECTSDB_EXPORT TRecordIdentity {
 public:
  // Represents no record. GoTo does not change the position in this case.
  TRecordIdentity() = default;
  explicit TRecordIdentity(const TDataSet& records);

  // Moves the dataset to the record. Returns false and moves nothing when the record is gone or
  // could be one of several.
  bool GoTo(TDataSet& records) const;

 private:
  struct TValue {
    QString Field;
    QVariant Value;
    bool IsOwn = true;  // whether no other record has this value
  };
  std::vector<TValue> FValues;
};

}  // namespace orv
