// The panel in which family 502 reads and sets its printer's registers.
#pragma once

#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

void InitRegisterPanel(const SetupWindow& window);
void OnRegisterPanelCommand(const SetupWindow& window, int control);

}  // namespace thermui
