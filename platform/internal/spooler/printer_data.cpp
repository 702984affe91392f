#include <cstring>

#include "platform/bulk_changes.h"
#include "platform/internal/service/service.h"
#include "platform/internal/spooler/open_printer.h"
#include "platform/internal/store/print_keys.h"
#include "platform/names.h"
#include "platform/registry.h"
#include "platform/spooler.h"

namespace platform {
namespace {

// Returns the registry key for data of the printer. If the handle does not belong to a printer,
// returns an empty text and sets the last error. `keyName` must name a key below the printer's key.
std::u16string DataKey(Handle printer, const char16_t* keyName) {
  const std::u16string printerName = PrinterOf(printer);
  if (printerName.empty()) return {};
  const std::u16string_view name = View(keyName);
  if (name.find_first_not_of(u'\\') == name.npos) {
    SetLastError(ERROR_INVALID_PARAMETER);
    return {};
  }
  return PrinterKey(printerName) + u'\\' + std::u16string(name);
}

uint32_t CopyOut(const RegistryValue& value, uint32_t* type, void* data, uint32_t size,
                 uint32_t* needed) {
  if (type) *type = value.Type;
  if (needed) *needed = static_cast<uint32_t>(value.Data.size());
  if (value.Data.size() > (data ? size : 0)) return ERROR_MORE_DATA;
  if (data) std::memcpy(data, value.Data.data(), value.Data.size());
  return ERROR_SUCCESS;
}

// Requests a value that only the language monitor knows. Programs communicate with a printer in
// this way.
uint32_t AskMonitor(const std::u16string& printer, const char16_t* valueName, uint32_t* type,
                    void* data, uint32_t size, uint32_t* needed) {
  if (LanguageMonitorOf(printer).empty()) return ERROR_FILE_NOT_FOUND;
  const auto connection = SpoolerService::Get()->Connect(printer);
  if (!connection) return GetLastError();
  const auto ask = connection->Top().pfnGetPrinterDataFromPort;
  if (!ask) return ERROR_FILE_NOT_FOUND;
  uint32_t returned = 0;
  SetLastError(ERROR_SUCCESS);
  if (ask(connection->Port(), 0, valueName, nullptr, 0, data, data ? size : 0, &returned)) {
    if (type) *type = REG_BINARY;
    if (needed) *needed = returned;
    return ERROR_SUCCESS;
  }
  const uint32_t error = GetLastError();
  if (error == ERROR_SUCCESS) return ERROR_GEN_FAILURE;
  return error == ERROR_INVALID_PARAMETER ? ERROR_FILE_NOT_FOUND : error;
}

}  // namespace

uint32_t GetPrinterDataW(Handle printer, const char16_t* valueName, uint32_t* type, void* data,
                         uint32_t size, uint32_t* needed) {
  return GetPrinterDataExW(printer, kPrinterDriverData, valueName, type, data, size, needed);
}

uint32_t SetPrinterDataW(Handle printer, const char16_t* valueName, uint32_t type, const void* data,
                         uint32_t size) {
  return SetPrinterDataExW(printer, kPrinterDriverData, valueName, type, data, size);
}

uint32_t GetPrinterDataExW(Handle printer, const char16_t* keyName, const char16_t* valueName,
                           uint32_t* type, void* data, uint32_t size, uint32_t* needed) {
  if (needed) *needed = 0;
  const std::u16string key = DataKey(printer, keyName);
  if (key.empty()) return GetLastError();
  if (const auto value = ReadRegistry(key, View(valueName)))
    return CopyOut(*value, type, data, size, needed);
  if (!SameName(keyName, kPrinterDriverData) || !valueName) return ERROR_FILE_NOT_FOUND;
  return AskMonitor(PrinterOf(printer), valueName, type, data, size, needed);
}

uint32_t SetPrinterDataExW(Handle printer, const char16_t* keyName, const char16_t* valueName,
                           uint32_t type, const void* data, uint32_t size) {
  const std::u16string key = DataKey(printer, keyName);
  if (key.empty()) return GetLastError();
  if (!data && size > 0) return ERROR_INVALID_PARAMETER;
  RegistryValue value{type, {}};
  if (size > 0) value.Data.assign(static_cast<const char*>(data), size);
  return WriteRegistry(key, View(valueName), std::move(value));
}

uint32_t ChangePrinterData(Handle printer, const RegistryChange& change) {
  const std::u16string name = PrinterOf(printer);
  return name.empty() ? GetLastError() : ChangeRegistry(PrinterKey(name), change);
}

uint32_t DeletePrinterDataExW(Handle printer, const char16_t* keyName, const char16_t* valueName) {
  const std::u16string key = DataKey(printer, keyName);
  return key.empty() ? GetLastError() : DeleteRegistryValue(key, View(valueName));
}

uint32_t DeletePrinterKeyW(Handle printer, const char16_t* keyName) {
  const std::u16string key = DataKey(printer, keyName);
  return key.empty() ? GetLastError() : DeleteRegistryKey(key);
}

}  // namespace platform
