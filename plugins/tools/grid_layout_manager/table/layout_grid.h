// The grid of the layout table with its navigator, its group-by box and its menu of view settings.
// A changed record is stored when the user leaves it.
#pragma once

#include <QWidget>

#include "plugins/tools/grid_layout_manager/table/layout_view.h"

class QMenu;

namespace orv {

class TGridNavigator;

namespace layouts {

class TLayoutGrid : public QWidget {
 public:
  // Lets the user edit a printer program. Returns the changed program, or std::nullopt if it is
  // unchanged.
  using TEditProgram = std::function<std::optional<QByteArray>(const QByteArray&)>;

  TLayoutGrid(TLayoutTable& table, TEditProgram editProgram);

  // Calls `change`, which opens or closes the table, and then creates the columns again.
  void Rebuild(const std::function<void()>& change);
  // Stores the record that is being edited. False when the database refuses it; the user has seen
  // why.
  bool Post();

 private:
  QWidget* MakeGroupByBox();
  void AddEditCommands(TGridNavigator& navigator);
  QAction* AddColumnsButton(TGridNavigator& navigator);
  void AddSettings(QWidget& groupByBox, QAction& columnsButton);
  // A menu with a switch for each field.
  QMenu* MakeFieldMenu(const std::function<bool(int)>& isOn,
                       const std::function<void(int, bool)>& set);

  void Append();
  void Delete();
  void Cancel();
  void PostWhenLeft();
  void EditProgram();

  TEditProgram FEditProgram;
  TLayoutModel* FModel;
  TLayoutView* FView;
  bool FIsPosting = false;
};

}  // namespace layouts
}  // namespace orv
