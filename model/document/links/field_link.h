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
  // Returns null while the dataset is closed, and if it has no field with this name.
  TField* Field() const { return FField; }
  const QString& FieldName() const { return FFieldName; }
  void SetFieldName(const QString& value);

  // Called when the value of the field has changed, or when there is another field with this name.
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
