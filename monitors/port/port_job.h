// A document that is being sent to a port, between StartDocPort and EndDocPort.
#pragma once

#include <chrono>
#include <memory>
#include <string>

#include "monitors/port/port_channel.h"
#include "platform/printer_handle.h"

namespace portmon {

class PortJob {
 public:
  // Returns null and sets the last error if the port cannot be opened for the job.
  static std::unique_ptr<PortJob> Start(const std::u16string& portName,
                                        const PortSettings& settings, const char16_t* printerName,
                                        uint32_t jobId, const platform::DOC_INFO_1* document);
  PortJob(const PortJob&) = delete;
  PortJob& operator=(const PortJob&) = delete;

  bool Write(const void* data, uint32_t size, uint32_t* written);
  bool Read(void* buffer, uint32_t size, uint32_t* read);
  // Closes the channel. If the printer has received all data, reports to the spooler that the job
  // was sent.
  bool End();

 private:
  PortJob(const std::u16string& portName, const PortSettings& settings,
          platform::PrinterHandleGuard printer, uint32_t jobId);
  void LogBoundary(const char* what, const char* tail) const;
  bool Refuse(const char* reason) const;
  bool IsGivenUp() const;

  const PortSettings FSettings;
  const PortLog FLog;
  const platform::PrinterHandleGuard FPrinter;
  const uint32_t FJobId;  // 0 for a document that only contains a request to the printer
  std::chrono::steady_clock::time_point FTalkEnd = std::chrono::steady_clock::time_point::max();
  std::unique_ptr<PortChannel> FChannel;
};

}  // namespace portmon
