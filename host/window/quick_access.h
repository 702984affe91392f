// The small buttons beside the tabs of the ribbon, and the menu in which the user selects them.
#pragma once

#include <initializer_list>

class QAction;
class QToolBar;

namespace orv {

class TFormStorage;

struct TQuickCommand {
  const char* Name;     // name of its menu item and its setting
  const char* Caption;  // a translation key
  QAction& Command;
  bool IsShownAtFirst = false;
};

// Adds the buttons and the menu. `storage` must outlive the bar.
void FillQuickAccess(QToolBar& bar, TFormStorage& storage,
                     std::initializer_list<TQuickCommand> commands, bool canCustomize);

}  // namespace orv
