// The layout table for a view, with a column for each field. Changes of cells collect in one record
// until that is posted or cancelled.
#pragma once

#include <QAbstractTableModel>
#include <optional>

#include "plugins/tools/grid_layout_manager/table/layout_rows.h"

namespace orv::layouts {

class TLayoutModel : public QAbstractTableModel {
  Q_OBJECT

 public:
  TLayoutModel(TLayoutTable& table, QObject* parent) : QAbstractTableModel(parent), FTable(table) {}

  // Calls `change`, which opens or closes the table. Drops the unsaved edit, the sorting and the
  // groups.
  void Rebuild(const std::function<void()>& change);
  const TArrangement& Arrangement() const { return FArrangement; }
  void SetArrangement(TArrangement value);

  const TLayoutTable& Table() const { return FTable; }
  // The group heading in this row; null for a record's row and outside the table.
  const TLayoutRow* HeadingAt(int row) const;
  // The record in this row; -1 for a heading and outside the table. A new record has the index
  // after the last one.
  int RecordAt(int row) const;
  // The row of a record, or -1 when it is not shown.
  int RowOf(int record) const;
  bool IsProgram(int column) const;

  // The record that is being edited, or -1.
  int EditedRecord() const { return FEdit ? FEdit->Record : -1; }
  // Begins a new record in a last row. Must not be called while a record is being edited.
  void Append();
  void Cancel();
  // Stores the edited record. Returns its new index, or -1. Throws EDataSetError if the database
  // refuses it. In that case, the user can continue to edit the record.
  int Post();
  // Deletes the records. Throws EDataSetError.
  void Delete(std::vector<int> records);

  int rowCount(const QModelIndex& parent = {}) const override;
  int columnCount(const QModelIndex& parent = {}) const override;
  Qt::ItemFlags flags(const QModelIndex& cell) const override;
  // With the edit role, returns the bytes of a program, and any other value as text.
  QVariant data(const QModelIndex& cell, int role) const override;
  bool setData(const QModelIndex& cell, const QVariant& value, int role) override;
  QVariant headerData(int section, Qt::Orientation orientation, int role) const override;

 signals:
  // The user has entered a text that is no value of the field.
  void Refused(const QString& reason);

 private:
  struct TEdit {
    int Record;
    TRecordValues Values;
  };

  bool IsAppending() const { return EditedRecord() == std::ssize(FTable.Records()); }
  int PostInPlace();
  // Sorts and groups the rows again after `change`, even if that throws.
  void Reset(const std::function<void()>& change);

  TLayoutTable& FTable;
  TArrangement FArrangement;
  std::vector<TLayoutRow> FRows;
  std::optional<TEdit> FEdit;
};

}  // namespace orv::layouts
