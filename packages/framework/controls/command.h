// A command of a window, and the function that creates an action for it.
#pragma once

#include <functional>

#include "zelcorepluginframework_export.h"

class QAction;
class QObject;

namespace orv {

struct TCommand {
  const char* Name;            // the action's object name
  const char* Caption;         // a translation key
  const char* Hint = "";       // a translation key
  const char* IconName = "";   // a name for Icon()
  const char* Shortcuts = "";  // "Ctrl+P; F4"
  std::function<void()> Execute;
  bool IsCheckable = false;
};

// Makes the command's action, which `parent` owns. Its caption and tool tip follow the language.
ZELCOREPLUGINFRAMEWORK_EXPORT QAction* MakeAction(QObject& parent, const TCommand& command);

}  // namespace orv
