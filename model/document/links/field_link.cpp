#include "model/document/links/field_link.h"

#include "container/datasets/data_set.h"

namespace orv {

QVariant GetFieldValue(const TField& field) {
  QVariant value = field.Value();
  if (value.typeId() != QMetaType::Bool && field.DataType().id() != QMetaType::Bool) return value;
  return QString::fromLatin1(value.toBool() ? "True" : "False");
}

void TzelFieldDataLink::SetFieldName(const QString& value) {
  if (value == FFieldName) return;
  FFieldName = value;
  LayoutChanged();
}

void TzelFieldDataLink::ActiveChanged() {
  LayoutChanged();
  if (OnActiveChange) OnActiveChange();
}

void TzelFieldDataLink::LayoutChanged() {
  TField* field = Active() ? DataSet()->FindField(FFieldName) : nullptr;
  // Older labels name columns of files with the CR of the header, which columns no longer have.
  if (!field && Active()) field = DataSet()->FindField(QString(FFieldName).remove(u'\r'));
  if (std::exchange(FField, field) != field) RecordChanged(nullptr);
}

void TzelFieldDataLink::RecordChanged(TField* field) {
  if (OnDataChange && (!field || field == FField)) OnDataChange();
}

}  // namespace orv
