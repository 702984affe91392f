// The port monitor below and the clock, as the handlers of one port use them. Tests replace both
// with a class of their own.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "platform/monitor.h"

namespace vlm {

class CSystem {
 public:
  virtual ~CSystem() = default;

  virtual uint32_t GetTickCount() = 0;
  virtual void Sleep(uint32_t milliseconds) = 0;

  // These work like the port monitor's own functions. Only the code that holds the port may call
  // them.
  virtual bool StartDocPort(const char16_t* printerName, uint32_t jobId, uint32_t level,
                            const platform::DOC_INFO_1* document) = 0;
  virtual bool WritePort(const void* data, uint32_t size, uint32_t* written) = 0;
  virtual bool ReadPort(void* buffer, uint32_t size, uint32_t* read) = 0;
  virtual bool EndDocPort() = 0;
  virtual bool SetPortTimeOuts(const platform::COMMTIMEOUTS& timeOuts) = 0;
  // Closes the port and opens it anew, for one that is stuck.
  virtual bool ReopenPort() = 0;
};

class CSystemWorking final : public CSystem {
 public:
  // Null, with the last error set, when the port cannot be opened.
  static std::unique_ptr<CSystemWorking> Open(const platform::MONITOR2& monitor,
                                              platform::Handle context, std::u16string portName);
  CSystemWorking(const CSystemWorking&) = delete;
  CSystemWorking& operator=(const CSystemWorking&) = delete;
  ~CSystemWorking() override;

  uint32_t GetTickCount() override;
  void Sleep(uint32_t milliseconds) override;
  bool StartDocPort(const char16_t* printerName, uint32_t jobId, uint32_t level,
                    const platform::DOC_INFO_1* document) override;
  bool WritePort(const void* data, uint32_t size, uint32_t* written) override;
  bool ReadPort(void* buffer, uint32_t size, uint32_t* read) override;
  bool EndDocPort() override;
  bool SetPortTimeOuts(const platform::COMMTIMEOUTS& timeOuts) override;
  bool ReopenPort() override;

 private:
  CSystemWorking(const platform::MONITOR2& monitor, platform::Handle context,
                 std::u16string portName)
      : FMonitor(monitor), FContext(context), FPortName(std::move(portName)) {}
  bool RequirePort();

  const platform::MONITOR2 FMonitor;
  const platform::Handle FContext;
  const std::u16string FPortName;
  platform::Handle FPort = nullptr;
  bool FIsOpen = false;
};

}  // namespace vlm
