// A field of an open dataset, with its value in the current record.
#pragma once

#include <QMetaType>
#include <QVariant>

#include "zelcore02_export.h"

namespace orv {

class TDataSet;
struct TTextOrder;

class ZELCORE02_EXPORT TField {
 public:
  TField(TDataSet& dataSet, size_t index) : FDataSet(&dataSet), FIndex(index) {}

  TDataSet& DataSet() const { return *FDataSet; }
  size_t Index() const { return FIndex; }
  const QString& Name() const;
  // Returns the declared type. The values from a database may have another type.
  QMetaType DataType() const;
  // Returns how to compare the texts of the field if they contain numbers or dates, or else null.
  const TTextOrder* TextOrder() const;

  QVariant Value() const;
  QString AsString() const { return Value().toString(); }
  // Sets the value while the record is being edited. It is converted to the field's type.
  void SetValue(const QVariant& value);

 private:
  TDataSet* FDataSet;
  size_t FIndex;
};

}  // namespace orv
