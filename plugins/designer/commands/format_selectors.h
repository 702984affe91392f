// The ribbon's groups for font, outline and fill. Their fields show the settings of the selected
// objects and change them.
#pragma once

#include "packages/framework/ribbon/tool_bar.h"
#include "plugins/designer/commands/actions.h"

namespace orv {

void FillFontToolBar(TzelToolBar& toolBar, const TDesignerActions& actions);
void FillPenToolBar(TzelToolBar& toolBar, const TDesignerActions& actions);

}  // namespace orv
