// The designer's two pages of the ribbon.
#pragma once

#include "packages/framework/ribbon/page.h"
#include "plugins/designer/commands/actions.h"

namespace orv {

// Fills the page with the most frequently used commands: tools, clipboard, font, outline, records.
void FillDesignerPage(TzelPage& page, const TDesignerActions& actions);
// Fills the page with order, alignment, points, zoom and the tool windows.
void FillArrangePage(TzelPage& page, const TDesignerActions& actions);

}  // namespace orv
