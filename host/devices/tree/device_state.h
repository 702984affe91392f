// The state that the icon beside a printer's name shows.
#pragma once

#include <QIcon>

namespace orv {

class IZelPlugin;
class TzelCustomDevice;
class TzelDirectPrinterDevice;

enum class TDeviceState { Ready, Offline, Error, CommunicationError, Disabled, Paused, Printing };

TDeviceState StateOf(const TzelDirectPrinterDevice& printer);
// The icon of a printer with an emblem for the state.
QIcon StateIcon(TDeviceState state);

// The plug-in that talks to our printers; null for none.
IZelPlugin* PrintersKernel();
// Copies the status that the communication kernel keeps for the host's device into a dialog's copy
// of that device.
void TakeStatus(TzelCustomDevice& copy);

}  // namespace orv
