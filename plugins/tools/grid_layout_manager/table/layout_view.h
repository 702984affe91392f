// Shows the layout table: the headings of groups, the lines between columns, and the editors of
// cells. That of a program is a button.
#pragma once

#include "plugins/tools/grid_layout_manager/table/layout_model.h"
#include "plugins/tools/grid_parts/grid_view.h"

namespace orv::layouts {

class TLayoutView : public TGridView {
  Q_OBJECT

 public:
  explicit TLayoutView(TLayoutModel& model);

  // The index of the current record, or -1.
  int CurrentRecord() const { return FModel.RecordAt(currentIndex().row()); }
  std::vector<int> SelectedRecords() const;
  std::pair<int, int> RecordPosition() const override;

  // Shows all fields that the model has now, in their order and as wide as their content.
  void ResetColumns();
  // Changes the model's sorting and grouping, and keeps the current record selected.
  void Arrange(const std::function<void(TArrangement&)>& change);

 signals:
  // The button of the current cell, which holds a program, was clicked.
  void ProgramButtonClicked();
  // The user has pressed the Down key in the last row.
  void MovedPastEnd();

 protected:
  void paintEvent(QPaintEvent* event) override;
  void mousePressEvent(QMouseEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;

 private:
  // Folds or unfolds the group of a heading. False for a row that is no heading.
  bool ToggleGroup(int row);
  void PaintHeading(QPainter& painter, int row, const TLayoutRow& heading) const;

  TLayoutModel& FModel;
};

}  // namespace orv::layouts
