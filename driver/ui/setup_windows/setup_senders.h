// Sends all page, media and print settings to the printer at once. The functions take the values
// from the DEVMODE and from the window's controls.
#pragma once

#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

// For family 217, and for models of family 223 with a list of print modes.
void SendModelSetupCommands(const SetupWindow& window);

// `variant` is the model's ConstPar8. Variants 1 and 2 are sent as text, the others as a binary
// block.
void SendSetupCommands(const SetupWindow& window, int variant);
void SendSetupCommandsShort(const SetupWindow& window, int variant);
void SendPrinterSetupVariant16(const SetupWindow& window);

bool HasModeLists223(const PageData& data);

}  // namespace thermui
