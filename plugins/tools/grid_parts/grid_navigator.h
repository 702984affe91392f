// The bar below a table. It has buttons that move through the table's records, further buttons of
// the bar's owner, and a panel with the number of the current record.
#pragma once

#include <QToolBar>

#include "packages/framework/controls/command.h"
#include "plugins/tools/grid_parts/grid_view.h"

namespace orv {

class TGridNavigator : public QToolBar {
 public:
  explicit TGridNavigator(TGridView& view);

  // Adds a button for the command. Its shortcut works while the table has the focus.
  QAction* AddCommand(const TCommand& command);

 private:
  TGridView& FView;
  QAction* FInfoPanel = nullptr;
};

}  // namespace orv
