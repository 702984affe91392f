// The rows of the record grid: the records that pass the filters, sorted, below the headings of
// their groups. It is a flat table, which a view lays out at once however long it is.
#pragma once

#include <QAbstractTableModel>
#include <QMap>
#include <QSet>

#include "host/print_dialogs/record_grid/record_selection.h"

namespace orv {

// The columns of the dataset's fields follow the two columns of the selection.
enum TRecordColumn { kSelectColumn, kQuantityColumn, kFirstFieldColumn };

// The sorting, grouping and filtering of the records.
struct TRecordOrder {
  int SortColumn = -1;
  Qt::SortOrder SortOrder = Qt::AscendingOrder;
  QList<int> Groups;           // the outermost first
  QMap<int, QString> Filters;  // as TColumnFilter takes them
};

class TRecordModel : public QAbstractTableModel {
  Q_OBJECT

 public:
  struct TGroup {
    QString Key;  // identifies the group when the rows are rebuilt
    QString Caption;
    int Level = 0;
  };

  using QAbstractTableModel::QAbstractTableModel;

  // Shows the records of the dataset without sorting or selecting them.
  void Load(const TDataSet* dataset, const TDefaultQuantity& quantity);
  // The column of a field; -1 when there is no such field.
  int ColumnOfField(const QString& name) const;
  QString ColumnName(int column) const;

  const TRecordOrder& Order() const { return FOrder; }
  void SetOrder(TRecordOrder value);
  // Returns the records that match the filters, including those in collapsed groups.
  const std::vector<int>& FilteredRecords() const { return FFiltered; }

  // The record of a row; -1 for the row of a group.
  int RecordAt(int row) const;
  // The row of a record; -1 when it is not shown.
  int RowOf(int record) const;
  // Returns the group whose heading is in this row, or null if the row contains a record.
  const TGroup* GroupAt(int row) const;
  bool IsCollapsed(const TGroup& group) const { return FCollapsed.contains(group.Key); }
  void ToggleGroup(int row);

  const TRecordSelection& Selection() const { return FSelection; }
  void ChangeSelection(const std::function<void(TRecordSelection&)>& change);

  int rowCount(const QModelIndex& parent = {}) const override;
  int columnCount(const QModelIndex& parent = {}) const override;
  Qt::ItemFlags flags(const QModelIndex& index) const override;
  QVariant data(const QModelIndex& index, int role) const override;
  bool setData(const QModelIndex& index, const QVariant& value, int role) override;
  QVariant headerData(int section, Qt::Orientation orientation, int role) const override;

 private:
  void FilterAndSort();
  void SortBy(int column, Qt::SortOrder order);
  void BuildRows();
  void AddRows(std::span<const int> records, int level, const QString& parentKey);
  QVariant FieldData(int record, int field, int role) const;

  TRecordReader FRecords;
  TRecordSelection FSelection{FRecords};
  TRecordOrder FOrder;
  std::vector<int> FFiltered;
  std::vector<int> FRows;  // a record, or the complement of an index into FGroups
  std::vector<TGroup> FGroups;
  QSet<QString> FCollapsed;
};

}  // namespace orv
