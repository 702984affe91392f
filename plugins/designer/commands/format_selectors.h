// The ribbon's groups for font, outline and fill. Their fields show the selection and change it.
#pragma once

#include "packages/framework/ribbon/tool_bar.h"
#include "plugins/designer/commands/actions.h"

namespace orv {

void FillFontToolBar(TzelToolBar& toolBar, const TDesignerActions& actions);
void FillPenToolBar(TzelToolBar& toolBar, const TDesignerActions& actions);

}  // namespace orv
