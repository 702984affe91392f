// The table of the record grid. It paints the headings of groups, and allows the user to select
// records and to edit their quantities one after another.
#pragma once

#include <QTableView>

#include "host/print_dialogs/record_grid/filter_header.h"
#include "host/print_dialogs/record_grid/record_model.h"

namespace orv {

class TRecordTableView : public QTableView {
  Q_OBJECT

 public:
  explicit TRecordTableView(TRecordModel& model);

  TFilterHeader& Header() const { return *FHeader; }

  // Shows or hides the vertical lines between the columns.
  void SetShowGridLines(bool value);
  // Whether the columns are scaled to fill the table's width.
  void SetColumnAutoWidth(bool value);
  void FitColumns();

  // The record in the current row; -1 for the row of a group.
  int CurrentRecord() const { return FModel.RecordAt(currentIndex().row()); }
  // Moves to the row, in the same column. A row outside the table means the nearest one.
  void GoToRow(int row);

 signals:
  void CurrentRowChanged();

 protected:
  void paintEvent(QPaintEvent* event) override;
  void resizeEvent(QResizeEvent* event) override;
  void mousePressEvent(QMouseEvent* event) override;
  void mouseDoubleClickEvent(QMouseEvent* event) override { mousePressEvent(event); }
  void keyPressEvent(QKeyEvent* event) override;
  void scrollContentsBy(int dx, int dy) override;
  void currentChanged(const QModelIndex& current, const QModelIndex& previous) override;
  void closeEditor(QWidget* editor, QAbstractItemDelegate::EndEditHint hint) override;

 private:
  // Ticks the cell's record, or opens or closes its group. False for a cell that does neither.
  bool Toggle(const QModelIndex& cell);
  void PaintGroup(QPainter& painter, int row, const TRecordModel::TGroup& group) const;

  TRecordModel& FModel;
  TFilterHeader* FHeader;
  bool FShowGridLines = true;
  bool FColumnAutoWidth = true;
};

}  // namespace orv
