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

// Adds those that are missing.
ORVPLATFORM_EXPORT bool InstallMonitors();

// A port is named for its address, so printers of one address share it. The name begins with the
// port's kind, by which the language monitor knows that a status can be asked for.
ORVPLATFORM_EXPORT PortConfigRecord TcpPort(std::u16string_view host, int32_t portNumber);
// `device` is a name of devices.h.
ORVPLATFORM_EXPORT PortConfigRecord SerialPort(std::u16string_view device,
                                               const SerialSettings& line);
ORVPLATFORM_EXPORT PortConfigRecord ParallelPort(std::u16string_view device);
ORVPLATFORM_EXPORT PortConfigRecord UsbPort(std::u16string_view device);

// Adds the port, or changes the one of that name where it differs.
ORVPLATFORM_EXPORT bool SetUpPort(const PortConfigRecord& port);
// Fails with ERROR_BUSY while a printer has it.
ORVPLATFORM_EXPORT bool DeleteUnusedPort(const std::u16string& name);

// The name of the port that appends jobs to this file. It need not be set up.
ORVPLATFORM_EXPORT std::u16string FilePortName(std::u16string_view path);

// A StatusCode or an error letter. It talks with the printer, which takes from a fifth of a second
// to many seconds; while a job has the port, the answer is the last one that is known.
ORVPLATFORM_EXPORT int32_t AskPrinterStatus(const std::u16string& printer,
                                            std::u16string_view protocol);

}  // namespace platform
