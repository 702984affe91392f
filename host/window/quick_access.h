// The small buttons beside the ribbon's tabs, and the menu in which the user chooses them.
#pragma once

#include <initializer_list>

class QAction;
class QToolBar;

namespace orv {

class TFormStorage;

struct TQuickCommand {
  const char* Name;     // of its check item, and of the setting
  const char* Caption;  // a key
  QAction& Command;
  bool IsShownAtFirst = false;
};

// The storage has to live as long as the user can choose.
void FillQuickAccess(QToolBar& bar, TFormStorage& storage,
                     std::initializer_list<TQuickCommand> commands, bool canCustomize);

}  // namespace orv
