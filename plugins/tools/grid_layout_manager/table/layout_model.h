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

  // Around opening or closing the table. Edit, sorting and groups are dropped.
  void Rebuild(const std::function<void()>& change);
  const TArrangement& Arrangement() const { return FArrangement; }
  void SetArrangement(TArrangement value);

  const TLayoutTable& Table() const { return FTable; }
  // Null for a record's row and outside the table.
  const TLayoutRow* HeadingAt(int row) const;
  // -1 for a heading and outside the table. A new record has the index behind the last.
  int RecordAt(int row) const;
  // -1 for one that is not shown.
  int RowOf(int record) const;
  bool IsProgram(int column) const;

  // -1 for none.
  int EditedRecord() const { return FEdit ? FEdit->Record : -1; }
  // Begins a new record in a last row. Nothing may be being edited.
  void Append();
  void Cancel();
  // Both throw EDataSetError. Post gives the record's new index, or -1; a refused one stays edited.
  int Post();
  void Delete(std::vector<int> records);

  int rowCount(const QModelIndex& parent = {}) const override;
  int columnCount(const QModelIndex& parent = {}) const override;
  Qt::ItemFlags flags(const QModelIndex& cell) const override;
  // For editing, a program is its bytes and any other value a text.
  QVariant data(const QModelIndex& cell, int role) const override;
  bool setData(const QModelIndex& cell, const QVariant& value, int role) override;
  QVariant headerData(int section, Qt::Orientation orientation, int role) const override;

 signals:
  // setData has got a text that is no value of the field.
  void Refused(const QString& reason);

 private:
  struct TEdit {
    int Record;
    TRecordValues Values;
  };

  bool IsAppending() const { return EditedRecord() == std::ssize(FTable.Records()); }
  int PostInPlace();
  // Arranges the rows anew after `change`, also when that throws.
  void Reset(const std::function<void()>& change);

  TLayoutTable& FTable;
  TArrangement FArrangement;
  std::vector<TLayoutRow> FRows;
  std::optional<TEdit> FEdit;
};

}  // namespace orv::layouts
