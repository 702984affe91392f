#include "common/text/translate.h"
#include "container/datasets/data_set.h"

namespace orv {

bool TDataSet::ReadOnly() const {
  return FReadOnly || (FTable && FTable->ReadOnly());
}

void TDataSet::CheckCanModify() const {
  if (!Active()) Fail("The dataset is closed");
  if (ReadOnly()) Fail(Tr("The records cannot be changed"));
}

void TDataSet::CheckBrowseMode() {
  if (Editing()) FModified ? Post() : Cancel();
}

const TRecordValues* TDataSet::Values() const {
  if (Editing()) return &FEdited;
  return FTable ? FTable->Find(Bookmark()) : nullptr;
}

void TDataSet::SetValue(size_t field, const QVariant& value) {
  const TFieldDef& definition = FTable->Fields()[field];
  if (!Editing()) Fail("Not in edit or insert mode");
  const bool isText = definition.Type == QMetaType::fromType<QString>();
  QVariant converted = value;
  if (value.isNull() || (!isText && value.toString().isEmpty()))
    converted = QVariant();
  else if (definition.Type.isValid() && !converted.convert(definition.Type))
    Fail(Tr("'%1' is not a valid value for field '%2'").arg(value.toString(), definition.Name));
  FEdited[field] = converted;
  FModified = true;
  Notify(TDataEvent::RecordChanged, &FFields[field]);
}

void TDataSet::Edit() {
  if (Editing()) return;
  CheckCanModify();
  if (IsEmpty()) return Append();
  FCurrent = Bookmark();
  FEdited = *FTable->Find(FCurrent);
  FModified = false;
  SetState(TDataSetState::Edit);
}

void TDataSet::Append() {
  CheckBrowseMode();
  CheckCanModify();
  Fire(BeforeScroll);
  FCurrent = Bookmark();
  FEdited.assign(FFields.size(), {});
  FModified = false;
  SetState(TDataSetState::Insert);
  Notify(TDataEvent::DataSetChanged);
  Fire(AfterInsert);
  FModified = false;
  Fire(AfterScroll);
}

void TDataSet::Post() {
  if (!Editing()) return;
  Fire(BeforePost);
  if (FState == TDataSetState::Insert)
    FCurrent = FTable->Insert(FEdited);
  else
    FTable->Update(FCurrent, FEdited);
  FBof = FEof = false;
  SetState(TDataSetState::Browse);
  Notify(TDataEvent::DataSetChanged);
}

void TDataSet::Cancel() {
  if (!Editing()) return;
  const bool inserted = FState == TDataSetState::Insert;
  const TRecordValues edited = std::exchange(FEdited, {});
  SetState(TDataSetState::Browse);
  if (inserted) return Notify(TDataEvent::DataSetChanged);
  // The fields have their old values again, so controls that show new ones must be notified.
  for (TField& field : FFields)
    if (field.Value() != edited[field.Index()]) Notify(TDataEvent::RecordChanged, &field);
}

void TDataSet::Delete() {
  if (FState == TDataSetState::Insert) return Cancel();
  Cancel();
  CheckCanModify();
  if (IsEmpty()) return;
  Fire(BeforeScroll);
  FCurrent = Bookmark();
  FTable->Delete(FCurrent);
  FCurrent = Bookmark();
  FBof = FEof = false;
  Notify(TDataEvent::DataSetChanged);
  Fire(AfterScroll);
}

}  // namespace orv
