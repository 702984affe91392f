// The designer's menus, made of its actions.
#pragma once

#include <QMenu>

#include "plugins/designer/commands/actions.h"

namespace orv {

// Of the actions with these names; "-" is a separator. It belongs to the designer's window.
QMenu* MakeMenu(const TDesignerActions& actions, std::initializer_list<const char*> names);

// That of the right mouse button in the editor.
void FillDesignMenu(QMenu& menu, TDesignerActions& actions);
QMenu* MakeZoomMenu(const TDesignerActions& actions);

}  // namespace orv
