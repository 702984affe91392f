#include "platform/internal/monitors/listed_ports.h"
#include "platform/internal/service/service.h"
#include "platform/internal/spooler/open_printer.h"
#include "platform/internal/store/print_keys.h"
#include "platform/names.h"
#include "platform/registry.h"
#include "platform/spooler.h"

namespace platform {

bool AddMonitorW(const MONITOR_INFO_2& monitor) {
  const std::u16string name(View(monitor.pName));
  if (!IsStorableName(name) || View(monitor.pDLLName).empty()) return Fail(ERROR_INVALID_PARAMETER);
  const auto service = SpoolerService::Get();
  if (service->FindMonitor(name)) return Fail(ERROR_ALREADY_EXISTS);
  const uint32_t result =
      WriteRegistry(MonitorKey(name), u"Driver", RegistryValue::Text(monitor.pDLLName));
  if (result != ERROR_SUCCESS) return Fail(result);
  if (service->FindMonitor(name)) return true;
  const uint32_t error = GetLastError();
  // Only the driver's name is deleted. The monitor's ports are kept in case it is added again.
  DeleteRegistryValue(MonitorKey(name), u"Driver");
  return Fail(error);
}

bool DeleteMonitorW(const char16_t* monitorName) {
  const std::u16string name(View(monitorName));
  const auto service = SpoolerService::Get();
  const auto monitor = IsStorableName(name) ? service->FindMonitor(name) : nullptr;
  if (!monitor || ReadText(MonitorKey(name), u"Driver").empty())
    return Fail(ERROR_UNKNOWN_PRINT_MONITOR);
  const std::vector<ListedPort> ports =
      monitor->HasPorts() ? PortsOf(*monitor) : std::vector<ListedPort>();
  for (const std::u16string& printer : RegistrySubkeys(PrintersKey())) {
    if (SameName(LanguageMonitorOf(printer), name)) return Fail(ERROR_PRINT_MONITOR_IN_USE);
    for (const ListedPort& port : ports)
      if (SameName(PortOfPrinter(printer), port.Name)) return Fail(ERROR_PRINT_MONITOR_IN_USE);
  }
  service->ForgetMonitor(name);
  const uint32_t result = DeleteRegistryKey(MonitorKey(name));
  return result == ERROR_SUCCESS || Fail(result);
}

bool EnumPortsW(uint32_t level, void* buffer, uint32_t size, uint32_t* needed, uint32_t* returned) {
  std::vector<ListedPort> ports;
  for (const auto& monitor : SpoolerService::Get()->PortMonitors())
    for (ListedPort& port : PortsOf(*monitor)) ports.push_back(std::move(port));
  return AnswerPorts(ports, level, buffer, size, needed, returned);
}

bool XcvDataW(Handle configuration, const char16_t* command, const void* input, uint32_t inputSize,
              void* output, uint32_t outputSize, uint32_t* needed, uint32_t* status) {
  const auto open = FindOpenPrinter(configuration);
  if (!open) return false;
  if (!open->Configuration) return Fail(ERROR_INVALID_HANDLE);
  if (!command || !status) return Fail(ERROR_INVALID_PARAMETER);
  uint32_t ignored = 0;
  const PortConfiguration& port = *open->Configuration;
  *status = port.Owner->Table().pfnXcvDataPort(port.Port, command, input, inputSize, output,
                                               outputSize, needed ? needed : &ignored);
  return true;
}

}  // namespace platform
