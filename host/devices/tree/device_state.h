// What the picture beside a printer's name tells of it.
#pragma once

#include <QIcon>

namespace orv {

class IZelPlugin;
class TzelCustomDevice;
class TzelDirectPrinterDevice;

enum class TDeviceState { Ready, Offline, Error, CommunicationError, Disabled, Paused, Printing };

TDeviceState StateOf(const TzelDirectPrinterDevice& printer);
// A printer with the emblem of that state.
QIcon StateIcon(TDeviceState state);

// The plug-in that talks to our printers; null for none.
IZelPlugin* PrintersKernel();
// Gives a dialog's copy of a host device the status that the kernel keeps for the original.
void TakeStatus(TzelCustomDevice& copy);

}  // namespace orv
