// A cursor over records: what every data control works with, wherever the records come from.
//
//   for (dataSet.First(); !dataSet.Eof(); dataSet.Next())
//     names << dataSet.FieldByName("NAME").AsString();
//
//   dataSet.Edit();
//   dataSet.FieldByName("NAME").SetValue("new");
//   dataSet.Post();
//
// Field names are found without regard to case. Where several can be given, they are separated by
// ";" and their values are a list.
#pragma once

#include <QString>
#include <QVariant>
#include <functional>
#include <memory>
#include <optional>
#include <span>

#include "common/set.h"
#include "container/datasets/data_source.h"
#include "container/datasets/field.h"
#include "container/datasets/record_view.h"

namespace orv {

enum class TDataSetState { Inactive, Browse, Edit, Insert };

class ZELCORE02_EXPORT TDataSet {
 public:
  using TEvent = std::function<void(TDataSet&)>;

  TDataSet() = default;
  TDataSet(const TDataSet&) = delete;
  TDataSet& operator=(const TDataSet&) = delete;
  virtual ~TDataSet();

  const QString& Name() const { return FName; }
  void SetName(const QString& value) { FName = value; }

  void Open();
  void Close();
  bool Active() const { return FState != TDataSetState::Inactive; }
  TDataSetState State() const { return FState; }

  // Returns the fields. There are none while the dataset is closed. Each time it is opened, new
  // TField objects are created.
  std::span<TField> Fields() { return FFields; }
  TField* FindField(const QString& name);
  TField& FieldByName(const QString& name);
  QVariant FieldValues(const QString& names) const;
  void SetFieldValues(const QString& names, const QVariant& values);

  // Bof and Eof return true after First and Last, and after an attempt to move beyond the first or
  // last record. The cursor remains on that record.
  void First();
  void Last();
  void Next() { MoveBy(1); }
  void Prior() { MoveBy(-1); }
  void MoveBy(int distance);
  bool Bof() const { return FBof || IsEmpty(); }
  bool Eof() const { return FEof || IsEmpty(); }
  bool IsEmpty() const { return RecordCount() == 0; }
  int RecordCount() const;
  // The number of the current record, counted from 1; 0 without records.
  int RecNo() const;
  void SetRecNo(int value);

  // Identifies the current record for as long as the dataset is open; 0 without records.
  TRecordId Bookmark() const;
  bool BookmarkValid(TRecordId bookmark) const;
  void GotoBookmark(TRecordId bookmark);

  // The records and the current one. There is no table while the dataset is closed.
  struct TShown {
    std::shared_ptr<TRecordTable> Table;
    TRecordId Current = 0;
  };
  TShown Shown() const { return {FTable, Bookmark()}; }
  // Returns to these records without reading them again.
  void ShowAgain(const TShown& shown);

  // Moves to the first record with these values, which are compared as texts. If there is none, the
  // position does not change.
  bool Locate(const QString& names, const QVariant& values,
              Qt::CaseSensitivity caseSensitivity = Qt::CaseSensitive);
  // The values of other fields in the first record that Locate would find, without moving there.
  std::optional<QVariant> Lookup(const QString& names, const QVariant& values,
                                 const QString& resultNames) const;

  // The text of the filter. Its syntax is described in filter_text.h. Records are only hidden while
  // Filtered() is true.
  const QString& Filter() const { return FFilter; }
  void SetFilter(const QString& value);
  bool Filtered() const { return FFiltered; }
  void SetFiltered(bool value);

  // Moving to another record posts the changes, or ends an edit without any changes. Values that
  // AfterInsert has set do not count as changes.
  void Edit();
  void Append();
  void Post();
  void Cancel();
  void Delete();
  bool ReadOnly() const;
  void SetReadOnly(bool value) { FReadOnly = value; }

  // While the controls are disabled, they receive no events. EnableControls sends those that they
  // have missed.
  void DisableControls() { ++FDisableCount; }
  void EnableControls();
  bool ControlsDisabled() const { return FDisableCount > 0; }

  TEvent BeforeOpen;
  TEvent AfterOpen;
  TEvent BeforeScroll;
  TEvent AfterScroll;
  TEvent AfterInsert;
  TEvent BeforePost;

 protected:
  virtual std::shared_ptr<TRecordTable> OpenTable() = 0;

 private:
  friend class TClientDataSet;
  friend class TDataSource;
  friend class TField;

  void Show(std::shared_ptr<TRecordTable> table, TRecordId current);
  bool Editing() const { return FState == TDataSetState::Edit || FState == TDataSetState::Insert; }
  void CheckBrowseMode();
  void CheckCanModify() const;
  [[noreturn]] void Fail(const QString& message) const;
  void SetState(TDataSetState value);
  void Notify(TDataEvent event, TField* field = nullptr);
  void Fire(const TEvent& event) {
    if (event) event(*this);
  }

  size_t Row() const;
  void MoveTo(TRecordId record, bool bof = false, bool eof = false);
  std::optional<TRecordId> FindRecord(const QString& names, const QVariant& values,
                                      Qt::CaseSensitivity caseSensitivity) const;
  TRecordView::TAlternatives FilterAlternatives(const QString& filter) const;
  void ApplyFilter(const QString& filter, bool filtered);

  std::optional<size_t> FindFieldIndex(const QString& name) const;
  std::vector<size_t> FieldIndexes(const QString& names) const;
  const TRecordValues* Values() const;
  void SetValue(size_t field, const QVariant& value);

  QString FName;
  std::shared_ptr<TRecordTable> FTable;
  std::optional<TRecordView> FView;
  std::vector<TField> FFields;
  TDataSetState FState = TDataSetState::Inactive;
  TRecordId FCurrent = 0;
  bool FBof = false;
  bool FEof = false;
  bool FReadOnly = false;

  QString FFilter;
  bool FFiltered = false;

  TRecordValues FEdited;
  bool FModified = false;

  base::ObserverList<TDataSource> FDataSources;
  int FDisableCount = 0;
  TSet<TDataEvent> FMissed;
};

}  // namespace orv
