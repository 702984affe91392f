// The immediate commands of family 230, whose printers take their settings as lines of text.
#pragma once

#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

void InitLineCommands(const SetupWindow& window);
void SendLineCommand(const SetupWindow& window, int control);

}  // namespace thermui
