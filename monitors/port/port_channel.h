// The connection to a printer, or the open device, while a job runs.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "monitors/port/document_fields.h"
#include "monitors/port/port_log.h"
#include "monitors/port/port_settings.h"

namespace portmon {

// Functions that return false set the last error of the thread to a result code.
class PortChannel {
 public:
  virtual ~PortChannel() = default;

  // May accept only a part of the data, or none of it.
  virtual bool Write(const void* data, uint32_t size, uint32_t* written) = 0;
  virtual bool Read(void* buffer, uint32_t size, uint32_t* read) = 0;
  // Ends the transfer. Returns whether the printer has received all bytes.
  virtual bool Close() = 0;
};

// Objects that a job provides to its channel.
struct ChannelContext {
  const PortSettings& Settings;
  const PortLog& Log;
  // Called while the printer does not accept data. If it returns true, waiting ends.
  std::function<bool()> IsGivenUp;
};

// Returns null and sets the last error if the printer cannot be reached.
std::unique_ptr<PortChannel> OpenTcpChannel(const ChannelContext& context,
                                            const DocumentFields& fields);
std::unique_ptr<PortChannel> OpenSerialPort(const ChannelContext& context);
std::unique_ptr<PortChannel> OpenParallelPort(const ChannelContext& context);
std::unique_ptr<PortChannel> OpenUsbPort(const ChannelContext& context);

}  // namespace portmon
