// The designer's two pages of the ribbon.
#pragma once

#include "packages/framework/ribbon/page.h"
#include "plugins/designer/commands/actions.h"

namespace orv {

// What is needed all the time: tools, clipboard, font, outline, records.
void FillDesignerPage(TzelPage& page, const TDesignerActions& actions);
// Order, alignment, points, zoom and the tool windows.
void FillArrangePage(TzelPage& page, const TDesignerActions& actions);

}  // namespace orv
