// The designer's menus, made of its actions.
#pragma once

#include <QMenu>

#include "plugins/designer/commands/actions.h"

namespace orv {

// Makes a menu of the actions with these names; "-" is a separator. The designer's window owns it.
QMenu* MakeMenu(const TDesignerActions& actions, std::initializer_list<const char*> names);

// Fills the editor's context menu.
void FillDesignMenu(QMenu& menu, TDesignerActions& actions);
QMenu* MakeZoomMenu(const TDesignerActions& actions);

}  // namespace orv
