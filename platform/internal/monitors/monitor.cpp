#include "platform/internal/monitors/monitor.h"

#include "platform/internal/monitors/local_ports.h"
#include "platform/internal/monitors/monitor_registry.h"
#include "platform/internal/store/print_keys.h"
#include "platform/library.h"
#include "platform/names.h"

namespace platform {
namespace {

InitializePrintMonitor2Function LoadEntryPoint(const std::u16string& monitor) {
  if (monitor == kLocalPortMonitor) return InitializeLocalPorts;
  const std::u16string library = ReadText(MonitorKey(monitor), u"Driver");
  if (library.empty()) return nullptr;
  return reinterpret_cast<InitializePrintMonitor2Function>(
      LoadFunction(library, kMonitorEntryPoint));
}

}  // namespace

std::shared_ptr<Monitor> Monitor::Start(const std::u16string& name) {
  const auto entryPoint = LoadEntryPoint(name);
  if (!entryPoint) {
    SetLastError(ERROR_UNKNOWN_PRINT_MONITOR);
    return nullptr;
  }
  std::shared_ptr<Monitor> monitor(new Monitor(name));
  monitor->FTable = entryPoint(&monitor->FInit, &monitor->FContext);
  if (monitor->FTable && monitor->FTable->cbSize >= sizeof(MONITOR2) &&
      (monitor->HasPorts() || monitor->IsLanguageMonitor()))
    return monitor;
  monitor->FTable = nullptr;
  SetLastError(ERROR_INVALID_PRINT_MONITOR);
  return nullptr;
}

Monitor::Monitor(const std::u16string& name) : FName(name), FRegistry(MonitorRegistry()) {
  FInit.cbSize = sizeof FInit;
  FInit.hckRegistryRoot = OpenMonitorKey(MonitorKey(name));
  FInit.pMonitorReg = &FRegistry;
  FInit.bLocal = true;
}

Monitor::~Monitor() {
  if (FTable && FTable->pfnShutdown) FTable->pfnShutdown(FContext);
  CloseMonitorKey(FInit.hckRegistryRoot);
}

}  // namespace platform
