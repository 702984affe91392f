// Reads the records of a dataset in any order, for lists and grids, without moving the dataset's
// own cursor. It keeps the records that it was given, also when the dataset is closed.
#pragma once

#include <QStringList>
#include <span>

#include "container/datasets/client_data_set.h"
#include "zelcore09_export.h"

namespace orv {

// Records and fields are counted from 0.
class ZELCORE09_EXPORT TRecordReader {
 public:
  // Reads the records of `dataset`. Null or a closed dataset leaves the reader empty.
  void Attach(const TDataSet* dataset);

  int RecordCount() const { return FCursor.RecordCount(); }
  int FieldCount() const { return static_cast<int>(FCursor.Fields().size()); }
  const QString& FieldName(int field) const { return FCursor.Fields()[field].Name(); }
  // The index of a field, whose name may be in any letter case; -1 for none.
  int FindField(const QString& name) const;
  bool IsNumber(int field) const;
  // How a field's texts are sorted; see TField::TextOrder.
  const TTextOrder* TextOrder(int field) const { return FCursor.Fields()[field].TextOrder(); }

  QVariant Value(int record, int field) const;
  // The value as a label shows it.
  QString Text(int record, int field) const;

  // Sorts `records` by a field: numbers and dates by value, texts by the rules of the user's
  // language, null first. The sort is stable.
  void Sort(std::span<int> records, int field, Qt::SortOrder order) const;

 private:
  mutable TClientDataSet FCursor;
};

}  // namespace orv
