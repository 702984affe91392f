// Follows one field of a dataset, by its name.
#pragma once

#include <QString>
#include <QVariant>

#include "container/datasets/data_source.h"
#include "zelobjectsdb_export.h"

namespace orv {

// The field's value, but "True" or "False" for a boolean one.
ZELOBJECTSDB_EXPORT QVariant GetFieldValue(const TField& field);

class ZELOBJECTSDB_EXPORT TzelFieldDataLink : public TDataLink {
 public:
  // Null while the dataset is closed or has no field of that name.
  TField* Field() const { return FField; }
  const QString& FieldName() const { return FFieldName; }
  void SetFieldName(const QString& value);

  // Called when the field has another value, or when the name stands for another field.
  std::function<void()> OnDataChange;
  std::function<void()> OnActiveChange;

 protected:
  void ActiveChanged() override;
  void LayoutChanged() override;
  void RecordChanged(TField* field) override;

 private:
  TField* FField = nullptr;
  QString FFieldName;
};

}  // namespace orv
