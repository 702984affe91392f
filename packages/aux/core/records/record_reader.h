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
  // Null or a closed dataset leaves it empty.
  void Attach(const TDataSet* dataset);

  int RecordCount() const { return FCursor.RecordCount(); }
  int FieldCount() const { return static_cast<int>(FCursor.Fields().size()); }
  const QString& FieldName(int field) const { return FCursor.Fields()[field].Name(); }
  // In any letter case; -1 for none.
  int FindField(const QString& name) const;
  bool IsNumber(int field) const;
  // As TField::TextOrder.
  const TTextOrder* TextOrder(int field) const { return FCursor.Fields()[field].TextOrder(); }

  QVariant Value(int record, int field) const;
  // As a label shows it.
  QString Text(int record, int field) const;

  // Numbers and dates by value, texts by the user's language, null first. Equal ones keep their
  // order.
  void Sort(std::span<int> records, int field, Qt::SortOrder order) const;

 private:
  mutable TClientDataSet FCursor;
};

}  // namespace orv
