// A field of an open dataset. It gives the value in the current record.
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
  // The declared type. A database may hand out values of another type.
  QMetaType DataType() const;
  // How the texts of the field compare when they stand for numbers or dates, else null.
  const TTextOrder* TextOrder() const;

  QVariant Value() const;
  QString AsString() const { return Value().toString(); }
  // Takes what can be converted to the field's type, while the record is being edited.
  void SetValue(const QVariant& value);

 private:
  TDataSet* FDataSet;
  size_t FIndex;
};

}  // namespace orv
