// The status bar below a label. It shows the mouse position, the switches of the grid, a hint for
// the current tool, and the zoom.
#pragma once

#include "plugins/designer/commands/actions.h"

namespace orv {

void FillStatusBar(QStatusBar& bar, const TDesignerActions& actions);

}  // namespace orv
