#include "platform/internal/monitors/monitor.h"

#include <dlfcn.h>

#include <filesystem>
#include <system_error>

#include "base/text.h"
#include "platform/files.h"
#include "platform/internal/monitors/local_ports.h"
#include "platform/internal/monitors/monitor_registry.h"
#include "platform/internal/store/print_keys.h"
#include "platform/names.h"

namespace platform {
namespace {

// A library name stands for a library beside the program or beside this one.
std::filesystem::path FindLibrary(const std::u16string& name) {
  if (name.find_first_of(u"/\\") != name.npos) return NativePath(name);
  std::filesystem::path file = base::ToUtf8(name);
  if (SameName(base::ToUtf16(file.extension().native()), u".dll")) file.replace_extension();
  file = "lib" + file.string() + ".so";
  std::error_code error;
  const auto beside = std::filesystem::read_symlink("/proc/self/exe", error).parent_path() / file;
  if (std::filesystem::exists(beside, error)) return beside;
  Dl_info self{};
  dladdr(reinterpret_cast<void*>(&FindLibrary), &self);
  return std::filesystem::path(self.dli_fname).parent_path() / file;
}

InitializePrintMonitor2Function LoadEntryPoint(const std::u16string& monitor) {
  if (monitor == kLocalPortMonitor) return InitializeLocalPorts;
  const std::u16string library = ReadText(MonitorKey(monitor), u"Driver");
  if (library.empty()) return nullptr;
  void* const module = dlopen(FindLibrary(library).c_str(), RTLD_NOW | RTLD_LOCAL | RTLD_NODELETE);
  if (!module) return nullptr;
  return reinterpret_cast<InitializePrintMonitor2Function>(dlsym(module, kMonitorEntryPoint));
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
