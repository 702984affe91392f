#include "monitors/language/port/system.h"

#include <chrono>
#include <thread>
#include <utility>

#include "platform/ticks.h"

namespace vlm {

std::unique_ptr<CSystemWorking> CSystemWorking::Open(const platform::MONITOR2& monitor,
                                                     platform::Handle context,
                                                     std::u16string portName) {
  std::unique_ptr<CSystemWorking> system(new CSystemWorking(monitor, context, std::move(portName)));
  return system->ReopenPort() ? std::move(system) : nullptr;
}

CSystemWorking::~CSystemWorking() {
  if (FIsOpen) FMonitor.pfnClosePort(FPort);
}

uint32_t CSystemWorking::GetTickCount() {
  return platform::GetTickCount();
}

void CSystemWorking::Sleep(uint32_t milliseconds) {
  std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
}

bool CSystemWorking::ReopenPort() {
  if (std::exchange(FIsOpen, false)) FMonitor.pfnClosePort(FPort);
  FPort = nullptr;
  FIsOpen = FMonitor.pfnOpenPort(FContext, FPortName.c_str(), &FPort);
  return FIsOpen;
}

// Reopens the port if the last attempt to reopen it has failed.
bool CSystemWorking::RequirePort() {
  return FIsOpen || ReopenPort();
}

bool CSystemWorking::StartDocPort(const char16_t* printerName, uint32_t jobId, uint32_t level,
                                  const platform::DOC_INFO_1* document) {
  return RequirePort() && FMonitor.pfnStartDocPort(FPort, printerName, jobId, level, document);
}

bool CSystemWorking::WritePort(const void* data, uint32_t size, uint32_t* written) {
  *written = 0;
  return RequirePort() && FMonitor.pfnWritePort(FPort, data, size, written);
}

bool CSystemWorking::ReadPort(void* buffer, uint32_t size, uint32_t* read) {
  *read = 0;
  return RequirePort() && FMonitor.pfnReadPort(FPort, buffer, size, read);
}

bool CSystemWorking::EndDocPort() {
  // EndDocPort is optional for a port monitor.
  return !FMonitor.pfnEndDocPort || (RequirePort() && FMonitor.pfnEndDocPort(FPort));
}

bool CSystemWorking::SetPortTimeOuts(const platform::COMMTIMEOUTS& timeOuts) {
  return FMonitor.pfnSetPortTimeOuts && RequirePort() &&
         FMonitor.pfnSetPortTimeOuts(FPort, &timeOuts, 0);
}

}  // namespace vlm
