#include "platform/internal/monitors/local_ports.h"

#include <algorithm>
#include <chrono>

#include "platform/devices.h"
#include "platform/entry_point.h"
#include "platform/files.h"
#include "platform/internal/monitors/listed_ports.h"
#include "platform/spooler.h"

namespace platform {
namespace {

struct LocalPort {
  std::u16string Name;
  std::unique_ptr<Device> Open;
  uint32_t JobId = 0;
};

LocalPort& PortOf(Handle port) {
  return *static_cast<LocalPort*>(port);
}

bool EnumPorts(Handle, const char16_t*, uint32_t level, void* buffer, uint32_t size,
               uint32_t* needed, uint32_t* returned) {
  std::vector<ListedPort> ports;
  for (const std::u16string& name : LocalPortNames())
    ports.push_back({name, kLocalPortMonitor, kLocalPortMonitor});
  return AnswerPorts(ports, level, buffer, size, needed, returned);
}

bool OpenPort(Handle, const char16_t* name, Handle* port) {
  if (!name || !port) return Fail(ERROR_INVALID_PARAMETER);
  *port = new LocalPort{name, nullptr, 0};
  return true;
}

bool StartDocPort(Handle port, const char16_t*, uint32_t jobId, uint32_t, const DOC_INFO_1*) {
  LocalPort& local = PortOf(port);
  if (local.Open) return Fail(ERROR_BUSY);
  local.Open = IsFilePort(local.Name)
                   ? Device::OpenToAppend(NativePath(local.Name.substr(kFilePortPrefix.size())))
                   : Device::Open(local.Name, Device::Mode::Output);
  if (!local.Open) return false;
  constexpr uint32_t kWait = 1000;
  local.Open->SetTimeOuts({MAXDWORD, 0, kWait, 0, kWait});
  local.JobId = jobId;
  return true;
}

bool WritePort(Handle port, const void* data, uint32_t size, uint32_t* written) {
  LocalPort& local = PortOf(port);
  return local.Open ? local.Open->Write(data, size, written) : Fail(ERROR_INVALID_HANDLE);
}

bool ReadPort(Handle port, void* buffer, uint32_t size, uint32_t* read) {
  LocalPort& local = PortOf(port);
  return local.Open ? local.Open->Read(buffer, size, read) : Fail(ERROR_INVALID_HANDLE);
}

bool EndDocPort(Handle port) {
  LocalPort& local = PortOf(port);
  if (!local.Open) return Fail(ERROR_INVALID_HANDLE);
  // The time limit for a status request. A job may wait for its printer without a limit.
  constexpr std::chrono::seconds kLongestTalk(30);
  const auto talkEnd = std::chrono::steady_clock::now() + kLongestTalk;
  const bool flushed = local.Open->Flush([&] {
    return local.JobId != 0 ? IsJobDeleted(local.JobId)
                            : std::chrono::steady_clock::now() >= talkEnd;
  });
  local.Open.reset();
  return flushed;
}

bool ClosePort(Handle port) {
  delete static_cast<LocalPort*>(port);
  return true;
}

// Sets the timeouts. The time per byte is not multiplied by the size of the buffer, because callers
// pass buffers of thousands of bytes. They must get control back soon, to read a short reply or to
// notice that their job was deleted.
bool SetPortTimeOuts(Handle port, const COMMTIMEOUTS* timeOuts, uint32_t) {
  LocalPort& local = PortOf(port);
  if (!local.Open || !timeOuts) return Fail(ERROR_INVALID_PARAMETER);
  const COMMTIMEOUTS& t = *timeOuts;
  local.Open->SetTimeOuts({t.ReadIntervalTimeout, 0,
                           std::max(t.ReadTotalTimeoutMultiplier, t.ReadTotalTimeoutConstant), 0,
                           std::max(t.WriteTotalTimeoutMultiplier, t.WriteTotalTimeoutConstant)});
  return true;
}

}  // namespace

MONITOR2* InitializeLocalPorts(MONITORINIT*, Handle* monitor) {
  static MONITOR2 table = [] {
    MONITOR2 functions{};
    functions.cbSize = sizeof functions;
    functions.pfnEnumPorts = kEntryPoint<EnumPorts>;
    functions.pfnOpenPort = kEntryPoint<OpenPort>;
    functions.pfnStartDocPort = kEntryPoint<StartDocPort>;
    functions.pfnWritePort = kEntryPoint<WritePort>;
    functions.pfnReadPort = kEntryPoint<ReadPort>;
    functions.pfnEndDocPort = kEntryPoint<EndDocPort>;
    functions.pfnClosePort = kEntryPoint<ClosePort>;
    functions.pfnSetPortTimeOuts = kEntryPoint<SetPortTimeOuts>;
    return functions;
  }();
  *monitor = nullptr;
  return &table;
}

}  // namespace platform
