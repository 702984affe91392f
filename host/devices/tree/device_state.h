// The state of a printer, which is shown by an icon beside its name.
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

// Returns the plug-in that communicates with our own printers, or null if there is none.
IZelPlugin* PrintersKernel();
// Copies the status that the communication kernel keeps for the host's device into a dialog's copy
// of that device.
void TakeStatus(TzelCustomDevice& copy);

}  // namespace orv
