// What programs ask of our two monitors: ports for their printers, and the printers' status. Calls
// that answer false leave a result code in the thread's last error.
#pragma once

#include <string>
#include <string_view>

#include "platform/devices.h"
#include "platform/port_config_record.h"
#include "platform/status_record.h"

namespace platform {

inline constexpr char16_t kPortMonitor[] = u"ORV LAN Advanced Port Monitor";
inline constexpr char16_t kLanguageMonitor[] = u"ORV Language Monitor";

// Registers those of our two monitors that the spooler does not have yet.
ORVPLATFORM_EXPORT bool InstallMonitors();

// The settings of a port for a network printer. The port is named after its address, so printers at
// one address share it. The name's prefix tells the language monitor that it can ask for a status.
ORVPLATFORM_EXPORT PortConfigRecord TcpPort(std::u16string_view host, int32_t portNumber);
// The settings of a port for a serial printer. `device` is a name as Device::Open takes it.
ORVPLATFORM_EXPORT PortConfigRecord SerialPort(std::u16string_view device,
                                               const SerialSettings& line);
// The settings of a port for a parallel printer. `device` is a name as Device::Open takes it.
ORVPLATFORM_EXPORT PortConfigRecord ParallelPort(std::u16string_view device);
// The settings of a port for a USB printer. `device` is a name as Device::Open takes it.
ORVPLATFORM_EXPORT PortConfigRecord UsbPort(std::u16string_view device);

// Adds the port, or changes the one of that name where it differs.
ORVPLATFORM_EXPORT bool SetUpPort(const PortConfigRecord& port);
// Deletes the port. Fails with ERROR_BUSY while a printer uses it.
ORVPLATFORM_EXPORT bool DeleteUnusedPort(const std::u16string& name);

// The name of the port that appends jobs to this file. Such a port exists without SetUpPort.
ORVPLATFORM_EXPORT std::u16string FilePortName(std::u16string_view path);

// Asks the printer for its status: a StatusCode or an error letter. That takes from a fifth of a
// second to many seconds. While a job uses the port, the answer is the last known status.
ORVPLATFORM_EXPORT int32_t AskPrinterStatus(const std::u16string& printer,
                                            std::u16string_view protocol);

}  // namespace platform
