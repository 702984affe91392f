// The fields of a printer's serial port and of its parallel port.
#pragma once

#include "host/devices/ports/port_panel.h"

namespace orv {

class TzelParallelDevicePort;
class TzelSerialDevicePort;

TPortPanel* NewSerialPanel(TzelSerialDevicePort& port);
TPortPanel* NewParallelPanel(TzelParallelDevicePort& port);

}  // namespace orv
