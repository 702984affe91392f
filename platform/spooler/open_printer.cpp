#include "platform/spooler/open_printer.h"

#include <mutex>
#include <unordered_map>

#include "platform/names.h"
#include "platform/registry.h"
#include "platform/spooler.h"
#include "platform/spooler/print_keys.h"

namespace platform {
namespace {

struct HandleTable {
  std::mutex Lock;
  std::unordered_map<uintptr_t, std::shared_ptr<OpenPrinter>> Open;
  uintptr_t Last = 0;  // handles are never given twice, so that a stale one finds nothing
};

HandleTable& TheTable() {
  static HandleTable& table = *new HandleTable;
  return table;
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

bool OpenPrinterW(const char16_t* name, Handle* printer, const PRINTER_DEFAULTS*) {
  if (!printer) {
    SetLastError(ERROR_INVALID_PARAMETER);
    return false;
  }
  *printer = nullptr;
  auto open = std::make_shared<OpenPrinter>();
  open->Name = View(name);
  if (!open->Name.empty() &&
      (!IsStorableName(open->Name) || !RegistryKeyExists(PrinterKey(open->Name)))) {
    SetLastError(ERROR_INVALID_PRINTER_NAME);
    return false;
  }
  *printer = AddOpenPrinter(std::move(open));
  return true;
}

bool ClosePrinter(Handle printer) {
  return RemoveOpenPrinter(printer) != nullptr;
}

}  // namespace platform
