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

  // -1 for none.
  int CurrentRecord() const { return FModel.RecordAt(currentIndex().row()); }
  std::vector<int> SelectedRecords() const;
  std::pair<int, int> RecordPosition() const override;

  // For the fields that the model has now: all shown, in their order, as wide as their content.
  void ResetColumns();
  // Changes the model's arrangement, and stays on the record.
  void Arrange(const std::function<void(TArrangement&)>& change);

 signals:
  // For the current cell.
  void ProgramButtonClicked();
  // The arrow key was pressed in the last row.
  void MovedPastEnd();

 protected:
  void paintEvent(QPaintEvent* event) override;
  void mousePressEvent(QMouseEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;

 private:
  // False for a row that is no heading.
  bool ToggleGroup(int row);
  void PaintHeading(QPainter& painter, int row, const TLayoutRow& heading) const;

  TLayoutModel& FModel;
};

}  // namespace orv::layouts
