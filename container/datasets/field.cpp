#include "container/datasets/field.h"

#include "container/datasets/data_set.h"

namespace orv {

const QString& TField::Name() const {
  return FDataSet->FTable->Fields()[FIndex].Name;
}

const TTextOrder* TField::TextOrder() const {
  return FDataSet->FTable->Fields()[FIndex].TextOrder;
}

QMetaType TField::DataType() const {
  return FDataSet->FTable->Fields()[FIndex].Type;
}

QVariant TField::Value() const {
  const TRecordValues* const values = FDataSet->Values();
  return values ? (*values)[FIndex] : QVariant();
}

void TField::SetValue(const QVariant& value) {
  FDataSet->SetValue(FIndex, value);
}

}  // namespace orv
