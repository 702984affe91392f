// Finds the previously current record after the records of a dataset were read again. Its position
// and some of its values may have changed.
#pragma once

#include <QVariant>
#include <memory>
#include <vector>

namespace orv {

class TClientDataSet;
class TDataSet;
class TField;

class TRecordIdentity {
 public:
  // Represents no record. GoTo does not change the position in this case.
  TRecordIdentity() = default;
  explicit TRecordIdentity(const TDataSet& records);

  // Moves the dataset to the record. If the record is gone or could be one of several, returns
  // false and does not move.
  bool GoTo(TDataSet& records) const;

 private:
  struct TValue {
    QString Field;
    QVariant Value;
    bool IsOwn = true;  // whether no other record has this value
  };

  // Whether the values of `found`, one for each of FValues, are more similar to those of another
  // record in FBefore. After a record was removed, the next one may have got its number.
  bool WasAnother(const std::vector<const TField*>& found) const;

  std::vector<TValue> FValues;
  std::shared_ptr<TClientDataSet> FBefore;  // all records as they were
};

}  // namespace orv
