// Commands that hand a printer all its page, media and print settings at once. Each takes them from
// the DEVMODE and from the controls of the window that sends it.
#pragma once

#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

// Family 217, and 223 with a list of print modes.
void SendModelSetupCommands(const SetupWindow& window);

// `variant` is the model's ConstPar8. The first two variants take text, the others a binary block.
void SendSetupCommands(const SetupWindow& window, int variant);
void SendSetupCommandsShort(const SetupWindow& window, int variant);
void SendPrinterSetupVariant16(const SetupWindow& window);

bool HasModeLists223(const PageData& data);

}  // namespace thermui
