// The port monitor and the clock, as the handlers of a port use them. Tests replace them by their
// own class.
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

  // These functions work like those of the port monitor. They must only be called by code that has
  // locked the port.
  virtual bool StartDocPort(const char16_t* printerName, uint32_t jobId, uint32_t level,
                            const platform::DOC_INFO_1* document) = 0;
  virtual bool WritePort(const void* data, uint32_t size, uint32_t* written) = 0;
  virtual bool ReadPort(void* buffer, uint32_t size, uint32_t* read) = 0;
  virtual bool EndDocPort() = 0;
  virtual bool SetPortTimeOuts(const platform::COMMTIMEOUTS& timeOuts) = 0;
  // Closes and reopens a port that does not respond.
  virtual bool ReopenPort() = 0;
};

class CSystemWorking final : public CSystem {
 public:
  // Returns null and sets the last error if the port cannot be opened.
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
