// The connection to a printer, or the open device, while a job runs.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "monitors/port/document_fields.h"
#include "monitors/port/port_log.h"
#include "monitors/port/port_settings.h"

namespace portmon {

// Calls that answer false leave a result code in the thread's last error.
class PortChannel {
 public:
  virtual ~PortChannel() = default;

  // May take fewer bytes than it is given, or none.
  virtual bool Write(const void* data, uint32_t size, uint32_t* written) = 0;
  virtual bool Read(void* buffer, uint32_t size, uint32_t* read) = 0;
  // Ends the transfer. True when the printer has taken every byte.
  virtual bool Close() = 0;
};

// What a job lends to its channel.
struct ChannelContext {
  const PortSettings& Settings;
  const PortLog& Log;
  // Polled while the printer takes no data. True ends the wait.
  std::function<bool()> IsGivenUp;
};

// Null, with the last error set, when the printer cannot be reached.
std::unique_ptr<PortChannel> OpenTcpChannel(const ChannelContext& context,
                                            const DocumentFields& fields);
std::unique_ptr<PortChannel> OpenSerialPort(const ChannelContext& context);
std::unique_ptr<PortChannel> OpenParallelPort(const ChannelContext& context);
std::unique_ptr<PortChannel> OpenUsbPort(const ChannelContext& context);

}  // namespace portmon
