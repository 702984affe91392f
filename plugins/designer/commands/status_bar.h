// The line below a label: the mouse position, the switches of the grid, what the tool expects, and
// the zoom.
#pragma once

#include "plugins/designer/commands/actions.h"

namespace orv {

void FillStatusBar(QStatusBar& bar, const TDesignerActions& actions);

}  // namespace orv
