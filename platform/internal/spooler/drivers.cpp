#include <vector>

#include "platform/driver_details.h"
#include "platform/internal/spooler/open_printer.h"
#include "platform/internal/store/info_buffer.h"
#include "platform/internal/store/print_keys.h"
#include "platform/names.h"
#include "platform/registry.h"
#include "platform/spooler.h"

namespace platform {
namespace {

constexpr char16_t kDriverPath[] = u"Driver";
constexpr char16_t kDataFile[] = u"Data File";
constexpr char16_t kMonitor[] = u"Monitor";
constexpr char16_t kManufacturer[] = u"Manufacturer";
constexpr char16_t kDependentFiles[] = u"Dependent Files";
constexpr char16_t kFileSeparator = u'|';

}  // namespace

bool AddPrinterDriverW(const DRIVER_INFO_2& driver) {
  if (!IsStorableName(View(driver.pName))) return Fail(ERROR_INVALID_NAME);
  const NamedRegistryValue values[] = {
      {kDriverPath, RegistryValue::Text(View(driver.pDriverPath))},
      {kDataFile, RegistryValue::Text(View(driver.pDataFile))},
      {kConfigFileValue, RegistryValue::Text(View(driver.pConfigFile))},
      {kMonitor, RegistryValue::Text(View(driver.pMonitorName))},
  };
  const uint32_t result = WriteRegistry(DriverKey(driver.pName), values);
  return result == ERROR_SUCCESS || Fail(result);
}

bool DeletePrinterDriverW(const char16_t* name) {
  if (!IsStorableName(View(name)) || !RegistryKeyExists(DriverKey(name)))
    return Fail(ERROR_UNKNOWN_PRINTER_DRIVER);
  for (const std::u16string& printer : RegistrySubkeys(PrintersKey()))
    if (SameName(DriverOfPrinter(printer), name)) return Fail(ERROR_PRINTER_DRIVER_IN_USE);
  const uint32_t result = DeleteRegistryKey(DriverKey(name));
  return result == ERROR_SUCCESS || Fail(result);
}

bool GetPrinterDriverW(Handle printer, void* buffer, uint32_t size, uint32_t* needed) {
  const std::u16string printerName = PrinterOf(printer);
  if (printerName.empty()) return false;
  const std::u16string name = DriverOfPrinter(printerName);
  if (name.empty()) return Fail(ERROR_UNKNOWN_PRINTER_DRIVER);
  const std::u16string key = DriverKey(name);
  const std::u16string monitor = ReadText(key, kMonitor);
  auto out = InfoBuffer::For<DRIVER_INFO_2>(buffer, size, 1);
  DRIVER_INFO_2 info{};
  info.pName = out.Text(name);
  info.pDriverPath = out.Text(ReadText(key, kDriverPath));
  info.pDataFile = out.Text(ReadText(key, kDataFile));
  info.pConfigFile = out.Text(ReadText(key, kConfigFileValue));
  if (!monitor.empty()) info.pMonitorName = out.Text(monitor);
  out.Put(0, info);
  return out.Finish(needed);
}

bool SetDriverDetails(const DriverDetails& details) {
  if (!IsStorableName(details.Name) || !RegistryKeyExists(DriverKey(details.Name)))
    return Fail(ERROR_UNKNOWN_PRINTER_DRIVER);
  std::u16string files;
  for (const std::u16string& file : details.DependentFiles) {
    if (file.empty() || file.find(kFileSeparator) != file.npos) return Fail(ERROR_INVALID_NAME);
    if (!files.empty()) files += kFileSeparator;
    files += file;
  }
  const NamedRegistryValue values[] = {{kManufacturer, RegistryValue::Text(details.Manufacturer)},
                                       {kDependentFiles, RegistryValue::Text(files)}};
  const uint32_t result = WriteRegistry(DriverKey(details.Name), values);
  return result == ERROR_SUCCESS || Fail(result);
}

std::optional<DriverDetails> GetDriverDetails(Handle printer) {
  const std::u16string printerName = PrinterOf(printer);
  if (printerName.empty()) return std::nullopt;
  DriverDetails details{DriverOfPrinter(printerName)};
  if (details.Name.empty()) {
    SetLastError(ERROR_UNKNOWN_PRINTER_DRIVER);
    return std::nullopt;
  }
  const std::u16string key = DriverKey(details.Name);
  details.Manufacturer = ReadText(key, kManufacturer);
  const std::u16string files = ReadText(key, kDependentFiles);
  for (size_t at = 0; at < files.size(); at += details.DependentFiles.back().size() + 1)
    details.DependentFiles.push_back(files.substr(at, files.find(kFileSeparator, at) - at));
  return details;
}

bool HasRenderingLibrary(const std::u16string& printer) {
  return !ReadText(DriverKey(DriverOfPrinter(printer)), kDriverPath).empty();
}

}  // namespace platform
