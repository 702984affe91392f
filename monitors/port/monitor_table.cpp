// The functions of this monitor, which the spooler or a language monitor calls.
#include "monitors/port/port_commands.h"
#include "monitors/port/port_list.h"
#include "orvportmons_export.h"
#include "platform/entry_point.h"

namespace portmon {
namespace {

using platform::Fail;
using platform::Handle;
using platform::kEntryPoint;

MonitorContext& ContextOf(Handle monitor) {
  return *static_cast<MonitorContext*>(monitor);
}

// Returns the document that is open on the port, or null.
std::shared_ptr<PortJob> JobOf(Handle port) {
  if (!port) return nullptr;
  PortEntry& entry = **static_cast<PortEntryPtr*>(port);
  const std::lock_guard guard(entry.Lock);
  return entry.Job;
}

bool EnumPorts(Handle monitor, const char16_t*, uint32_t level, void* buffer, uint32_t size,
               uint32_t* needed, uint32_t* returned) {
  return ContextOf(monitor).EnumPorts(level, buffer, size, needed, returned);
}

// Opens a port. An unknown port gives a null handle, with which no job can be started.
bool OpenPort(Handle monitor, const char16_t* name, Handle* port) {
  if (!name || !port) return Fail(platform::ERROR_INVALID_PARAMETER);
  PortEntryPtr entry = ContextOf(monitor).FindPortEntry(name);
  *port = entry ? new PortEntryPtr(std::move(entry)) : nullptr;
  return true;
}

bool ClosePort(Handle port) {
  delete static_cast<PortEntryPtr*>(port);
  return true;
}

void LogInUse(const PortEntry& entry) {
  PortLog(entry.Name, entry.Settings.Logging)
      .LogAborted(entry.Settings.IsTcp() ? "StartDocPort: Socket already in use!"
                                         : "StartDocPort: Port already in use!");
}

bool StartDocPort(Handle port, const char16_t* printerName, uint32_t jobId, uint32_t,
                  const platform::DOC_INFO_1* document) {
  if (!port) return Fail(platform::ERROR_INVALID_HANDLE);
  PortEntry& entry = **static_cast<PortEntryPtr*>(port);
  std::unique_lock lock(entry.Lock);
  if (entry.Job || entry.Starting) {
    LogInUse(entry);
    return Fail(platform::ERROR_BUSY);
  }
  entry.Starting = true;
  const PortSettings settings = entry.Settings;
  lock.unlock();
  std::shared_ptr<PortJob> job = PortJob::Start(entry.Name, settings, printerName, jobId, document);
  lock.lock();
  entry.Starting = false;
  entry.Job = std::move(job);
  return entry.Job != nullptr;
}

bool WritePort(Handle port, const void* data, uint32_t size, uint32_t* written) {
  const auto job = JobOf(port);
  return job ? job->Write(data, size, written) : Fail(platform::ERROR_INVALID_HANDLE);
}

bool ReadPort(Handle port, void* buffer, uint32_t size, uint32_t* read) {
  const auto job = JobOf(port);
  return job ? job->Read(buffer, size, read) : Fail(platform::ERROR_INVALID_HANDLE);
}

bool EndDocPort(Handle port) {
  const auto job = JobOf(port);
  if (!job) return Fail(platform::ERROR_INVALID_HANDLE);
  const bool success = job->End();
  const uint32_t error = platform::GetLastError();
  PortEntry& entry = **static_cast<PortEntryPtr*>(port);
  {
    const std::lock_guard guard(entry.Lock);
    entry.Job.reset();
  }
  return success || Fail(error);
}

bool SetPortTimeOuts(Handle, const platform::COMMTIMEOUTS*, uint32_t reserved) {
  return Fail(reserved != 0 ? platform::ERROR_INVALID_PARAMETER : platform::ERROR_NOT_SUPPORTED);
}

bool XcvOpenPort(Handle monitor, const char16_t* object, uint32_t access, Handle* configuration) {
  if (!configuration) return Fail(platform::ERROR_INVALID_PARAMETER);
  *configuration = new XcvEntry{ContextOf(monitor), object ? object : u"", access};
  return true;
}

uint32_t XcvDataPort(Handle configuration, const char16_t* command, const void* input,
                     uint32_t inputSize, void* output, uint32_t outputSize, uint32_t* needed) {
  if (!configuration || !command) return platform::ERROR_INVALID_PARAMETER;
  return RunPortCommand(*static_cast<XcvEntry*>(configuration), command,
                        {{static_cast<const uint8_t*>(input), input ? inputSize : 0},
                         {static_cast<uint8_t*>(output), output ? outputSize : 0},
                         needed});
}

bool XcvClosePort(Handle configuration) {
  delete static_cast<XcvEntry*>(configuration);
  return true;
}

void Shutdown(Handle monitor) {
  delete static_cast<MonitorContext*>(monitor);
}

MonitorContext* StartMonitor(platform::MONITORINIT* init) {
  return new MonitorContext(init);
}

}  // namespace
}  // namespace portmon

extern "C" ORVPORTMONS_EXPORT platform::MONITOR2* InitializePrintMonitor2(
    platform::MONITORINIT* init, platform::Handle* monitor) {
  using namespace portmon;
  static platform::MONITOR2 table = [] {
    platform::MONITOR2 functions{};
    functions.cbSize = sizeof functions;
    functions.pfnEnumPorts = kEntryPoint<EnumPorts>;
    functions.pfnOpenPort = kEntryPoint<OpenPort>;
    functions.pfnStartDocPort = kEntryPoint<StartDocPort>;
    functions.pfnWritePort = kEntryPoint<WritePort>;
    functions.pfnReadPort = kEntryPoint<ReadPort>;
    functions.pfnEndDocPort = kEntryPoint<EndDocPort>;
    functions.pfnClosePort = kEntryPoint<ClosePort>;
    functions.pfnSetPortTimeOuts = kEntryPoint<SetPortTimeOuts>;
    functions.pfnXcvOpenPort = kEntryPoint<XcvOpenPort>;
    functions.pfnXcvDataPort = kEntryPoint<XcvDataPort>;
    functions.pfnXcvClosePort = kEntryPoint<XcvClosePort>;
    functions.pfnShutdown = kEntryPoint<Shutdown>;
    return functions;
  }();
  if (!init || !monitor) {
    platform::SetLastError(platform::ERROR_INVALID_PARAMETER);
    return nullptr;
  }
  *monitor = kEntryPoint<StartMonitor>(init);
  return *monitor ? &table : nullptr;
}
