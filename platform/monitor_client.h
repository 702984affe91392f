// Functions for programs that use our two monitors. They configure the ports of printers and
// request the printers' status. Functions that return false set the last error of the thread to a
// result code.
#pragma once

#include <string>
#include <string_view>

#include "platform/devices.h"
#include "platform/port_config_record.h"
#include "platform/status_record.h"

namespace platform {

inline constexpr char16_t kPortMonitor[] = u"ORV LAN Advanced Port Monitor";
inline constexpr char16_t kLanguageMonitor[] = u"ORV Language Monitor";

// Registers our two monitors, unless the spooler already has them.
ORVPLATFORM_EXPORT bool InstallMonitors();

// Returns the settings of a port for a network printer. Its name is derived from the address, so
// printers with the same address share it. The prefix of the name informs the language monitor that
// it can request a status.
ORVPLATFORM_EXPORT PortConfigRecord TcpPort(std::u16string_view host, int32_t portNumber);
// Returns the settings of a port for a serial printer. `device` is a name for Device::Open.
ORVPLATFORM_EXPORT PortConfigRecord SerialPort(std::u16string_view device,
                                               const SerialSettings& line);
// Returns the settings of a port for a parallel printer. `device` is a name for Device::Open.
ORVPLATFORM_EXPORT PortConfigRecord ParallelPort(std::u16string_view device);
// Returns the settings of a port for a USB printer. `device` is a name for Device::Open.
ORVPLATFORM_EXPORT PortConfigRecord UsbPort(std::u16string_view device);

// Adds the port, or updates an existing one with the same name.
ORVPLATFORM_EXPORT bool SetUpPort(const PortConfigRecord& port);
// Deletes the port. Fails with ERROR_BUSY while a printer uses it.
ORVPLATFORM_EXPORT bool DeleteUnusedPort(const std::u16string& name);

// The name of the port that appends jobs to this file. Such a port exists without SetUpPort.
ORVPLATFORM_EXPORT std::u16string FilePortName(std::u16string_view path);

// Requests the status of the printer, which is a StatusCode or an error letter. This takes between
// 0.2 seconds and many seconds. While a job is using the port, returns the last known status.
ORVPLATFORM_EXPORT int32_t AskPrinterStatus(const std::u16string& printer,
                                            std::u16string_view protocol);

}  // namespace platform
