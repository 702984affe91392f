#include "platform/internal/spooler/open_printer.h"

#include <mutex>
#include <unordered_map>

#include "platform/internal/service/service.h"
#include "platform/internal/store/print_keys.h"
#include "platform/names.h"
#include "platform/registry.h"
#include "platform/spooler.h"

namespace platform {
namespace {

struct HandleTable {
  std::mutex Lock;
  std::unordered_map<uintptr_t, std::shared_ptr<OpenPrinter>> Open;
  uintptr_t Last = 0;  // numbers are not reused, so that an outdated handle finds nothing
};

HandleTable& TheTable() {
  static HandleTable& table = *new HandleTable;
  return table;
}

std::unique_ptr<PortConfiguration> OpenConfiguration(std::u16string_view name, uint32_t access) {
  constexpr std::u16string_view kMonitor = u",XcvMonitor ", kPort = u",XcvPort ";
  const auto service = SpoolerService::Get();
  std::u16string object(name.substr(std::min(name.find(u' '), name.size() - 1) + 1));
  std::shared_ptr<Monitor> monitor;
  if (name.starts_with(kMonitor))
    monitor = service->FindMonitor(object);
  else if (name.starts_with(kPort))
    monitor = service->FindPortMonitor(object);
  Handle port = nullptr;
  if (!monitor || !monitor->Table().pfnXcvOpenPort || !monitor->Table().pfnXcvDataPort ||
      !monitor->Table().pfnXcvClosePort) {
    SetLastError(ERROR_INVALID_PRINTER_NAME);
    return nullptr;
  }
  if (!monitor->Table().pfnXcvOpenPort(monitor->Context(), object.c_str(), access, &port))
    return nullptr;
  return std::make_unique<PortConfiguration>(std::move(monitor), port);
}

}  // namespace

Handle AddOpenPrinter(std::shared_ptr<OpenPrinter> printer) {
  HandleTable& table = TheTable();
  const std::lock_guard guard(table.Lock);
  table.Open.emplace(table.Last += 8, std::move(printer));
  return reinterpret_cast<Handle>(table.Last);
}

std::shared_ptr<OpenPrinter> FindOpenPrinter(Handle handle) {
  HandleTable& table = TheTable();
  const std::lock_guard guard(table.Lock);
  const auto found = table.Open.find(reinterpret_cast<uintptr_t>(handle));
  if (found != table.Open.end()) return found->second;
  SetLastError(ERROR_INVALID_HANDLE);
  return nullptr;
}

std::shared_ptr<OpenPrinter> RemoveOpenPrinter(Handle handle) {
  HandleTable& table = TheTable();
  const std::lock_guard guard(table.Lock);
  auto node = table.Open.extract(reinterpret_cast<uintptr_t>(handle));
  if (!node.empty()) return std::move(node.mapped());
  SetLastError(ERROR_INVALID_HANDLE);
  return nullptr;
}

std::u16string PrinterOf(Handle handle) {
  const auto open = FindOpenPrinter(handle);
  if (!open) return {};
  if (!open->Name.empty() && RegistryKeyExists(PrinterKey(open->Name))) return open->Name;
  SetLastError(open->Name.empty() ? ERROR_INVALID_HANDLE : ERROR_INVALID_PRINTER_NAME);
  return {};
}

bool OpenPrinterW(const char16_t* name, Handle* printer, const PRINTER_DEFAULTS* defaults) {
  if (!printer) return Fail(ERROR_INVALID_PARAMETER);
  *printer = nullptr;
  auto open = std::make_shared<OpenPrinter>();
  if (View(name).starts_with(u',')) {
    open->Configuration =
        OpenConfiguration(name, defaults ? defaults->DesiredAccess : PRINTER_ACCESS_USE);
    if (!open->Configuration) return false;
  } else {
    open->Name = View(name);
    if (!open->Name.empty() &&
        (!IsStorableName(open->Name) || !RegistryKeyExists(PrinterKey(open->Name)))) {
      return Fail(ERROR_INVALID_PRINTER_NAME);
    }
  }
  *printer = AddOpenPrinter(std::move(open));
  return true;
}

bool ClosePrinter(Handle printer) {
  const auto open = RemoveOpenPrinter(printer);
  if (!open) return false;
  const std::lock_guard guard(open->JobLock);
  if (open->Job) JobStore().Remove(open->Job->Record.Id);  // the program did not call EndDocPrinter
  open->Job.reset();
  return true;
}

}  // namespace platform
