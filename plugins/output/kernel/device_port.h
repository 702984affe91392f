// Turns the connection settings of a device into a port of the platform's spooler.
#pragma once

#include <QString>
#include <optional>
#include <string>

#include "model/devices/basics/device_types.h"
#include "platform/port_config_record.h"

namespace orv {

class TzelCustomDevicePort;

inline constexpr TzelDevicePortTypes kServedPortTypes{
    TzelDevicePortType::zeldptTCP, TzelDevicePortType::zeldptUSB, TzelDevicePortType::zeldptSerial,
    TzelDevicePortType::zeldptParallel, TzelDevicePortType::zeldptFile};

struct TSpoolerPort {
  std::u16string Name;  // empty for a port that is not supported or has no address
  std::optional<platform::PortConfigRecord> Settings;  // a file needs none

  bool operator==(const TSpoolerPort& other) const;
};

TSpoolerPort SpoolerPortOf(const TzelCustomDevicePort* port);
// The host name or address of a network port; empty for any other port.
QString HostOf(const TzelCustomDevicePort* port);

}  // namespace orv
