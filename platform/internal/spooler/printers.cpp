#include <vector>

#include "platform/internal/service/service.h"
#include "platform/internal/spooler/driver_ui.h"
#include "platform/internal/spooler/open_printer.h"
#include "platform/internal/store/info_buffer.h"
#include "platform/internal/store/job_store.h"
#include "platform/internal/store/print_keys.h"
#include "platform/names.h"
#include "platform/registry.h"
#include "platform/spooler.h"

namespace platform {
namespace {

constexpr char16_t kDevMode[] = u"Default DevMode";

std::string_view DevModeBytes(const DEVMODEW& devMode) {
  return {reinterpret_cast<const char*>(&devMode), size_t{devMode.dmSize} + devMode.dmDriverExtra};
}

// Returns the printer's default settings. If none were stored, they only have the public part.
std::string DefaultDevMode(const std::u16string& printer) {
  const auto stored = ReadRegistry(PrinterKey(printer), kDevMode);
  if (stored && stored->Data.size() >= sizeof(DEVMODEW)) {
    DEVMODEW devMode;
    std::memcpy(&devMode, stored->Data.data(), sizeof devMode);
    // Callers read as many bytes as the DEVMODE states, so a shorter value must not be used.
    if (DevModeBytes(devMode).size() <= stored->Data.size()) return stored->Data;
  }
  constexpr uint16_t kSpecVersion = 0x401;
  DEVMODEW bare{};
  printer.copy(bare.dmDeviceName, std::size(bare.dmDeviceName) - 1);
  bare.dmSpecVersion = kSpecVersion;
  bare.dmSize = sizeof bare;
  return std::string(DevModeBytes(bare));
}

PRINTER_INFO_2 Describe(const std::u16string& printer, InfoBuffer& out) {
  PRINTER_INFO_2 info{};
  info.pPrinterName = out.Text(printer);
  info.pPortName = out.Text(PortOfPrinter(printer));
  info.pDriverName = out.Text(DriverOfPrinter(printer));
  info.pComment = out.Text(ReadText(PrinterKey(printer), kCommentValue));
  info.pDatatype = out.Text(u"RAW");
  info.pDevMode = static_cast<const DEVMODEW*>(out.Bytes(DefaultDevMode(printer)));
  if (!LanguageMonitorOf(printer).empty()) info.Attributes = PRINTER_ATTRIBUTE_ENABLE_BIDI;
  for (const JobRecord& job : JobsOfPrinter(printer)) {
    ++info.cJobs;
    if (job.IsPrinting()) info.Status |= PRINTER_STATUS_PRINTING;
    if (job.State == JobState::Broken) info.Status |= PRINTER_STATUS_ERROR;
    if (job.IsOffline()) info.Status |= PRINTER_STATUS_OFFLINE;
  }
  return info;
}

// Returns the registry values for the fields that the caller has set. Null fields are left out.
std::vector<NamedRegistryValue> ValuesOf(const PRINTER_INFO_2& info) {
  std::vector<NamedRegistryValue> values;
  const auto add = [&](const char16_t* name, const char16_t* text) {
    if (text) values.push_back({name, RegistryValue::Text(text)});
  };
  add(kPortValue, info.pPortName);
  add(kDriverValue, info.pDriverName);
  add(kCommentValue, info.pComment);
  if (info.pDevMode) {
    const std::string_view bytes = DevModeBytes(*info.pDevMode);
    values.push_back({kDevMode, RegistryValue::Binary(bytes.data(), bytes.size())});
  }
  return values;
}

// Returns the error code for the first invalid field, or success.
uint32_t Check(const PRINTER_INFO_2& info) {
  if (info.pDriverName && !RegistryKeyExists(DriverKey(info.pDriverName)))
    return ERROR_UNKNOWN_PRINTER_DRIVER;
  if (info.pPortName && !SpoolerService::Get()->FindPortMonitor(info.pPortName))
    return ERROR_UNKNOWN_PORT;
  if (info.pDatatype && *info.pDatatype && !SameName(info.pDatatype, u"RAW"))
    return ERROR_INVALID_DATATYPE;
  if (info.pDevMode && info.pDevMode->dmSize < sizeof(DEVMODEW)) return ERROR_INVALID_PARAMETER;
  return ERROR_SUCCESS;
}

}  // namespace

bool AddPrinterW(const PRINTER_INFO_2& printer) {
  const std::u16string_view name = View(printer.pPrinterName);
  // Names with a comma are reserved for opening monitors.
  if (!IsStorableName(name) || name.find(u',') != name.npos)
    return Fail(ERROR_INVALID_PRINTER_NAME);
  if (!printer.pDriverName) return Fail(ERROR_UNKNOWN_PRINTER_DRIVER);
  if (!printer.pPortName) return Fail(ERROR_UNKNOWN_PORT);
  if (const uint32_t error = Check(printer)) return Fail(error);
  if (RegistryKeyExists(PrinterKey(name))) return Fail(ERROR_PRINTER_ALREADY_EXISTS);
  uint32_t result = WriteRegistry(PrinterKey(name), ValuesOf(printer));
  if (result != ERROR_SUCCESS) return Fail(result);
  // The language monitor looks up the printer's protocol in the stored default settings.
  const std::string defaults = printer.pDevMode ? "" : DriverDefaultDevMode(printer.pPrinterName);
  if (!defaults.empty()) result = WriteRegistry(PrinterKey(name), kDevMode, {REG_BINARY, defaults});
  if (result != ERROR_SUCCESS) {
    DeleteRegistryKey(PrinterKey(name));
    return Fail(result);
  }
  RaiseInstallEvent(printer.pPrinterName);
  return true;
}

bool DeletePrinter(Handle printer) {
  const std::u16string name = PrinterOf(printer);
  if (name.empty()) return false;
  for (const JobRecord& job : JobsOfPrinter(name))
    SetJobW(printer, job.Id, 0, nullptr, JOB_CONTROL_DELETE);
  const uint32_t result = DeleteRegistryKey(PrinterKey(name));
  return result == ERROR_SUCCESS || Fail(result);
}

bool EnumPrintersW(void* buffer, uint32_t size, uint32_t* needed, uint32_t* returned) {
  auto names = RegistrySubkeys(PrintersKey());
  std::erase_if(names, IsDirectPrinter);
  auto out = InfoBuffer::For<PRINTER_INFO_2>(buffer, size, names.size());
  for (size_t i = 0; i < names.size(); ++i) out.Put(i, Describe(names[i], out));
  const bool fits = out.Finish(needed);
  if (returned) *returned = fits ? static_cast<uint32_t>(names.size()) : 0;
  return fits;
}

bool GetPrinterW(Handle printer, void* buffer, uint32_t size, uint32_t* needed) {
  const std::u16string name = PrinterOf(printer);
  if (name.empty()) return false;
  auto out = InfoBuffer::For<PRINTER_INFO_2>(buffer, size, 1);
  out.Put(0, Describe(name, out));
  return out.Finish(needed);
}

bool SetPrinterW(Handle printer, const PRINTER_INFO_2& info) {
  const std::u16string name = PrinterOf(printer);
  if (name.empty()) return false;
  if (info.pPrinterName && !SameName(info.pPrinterName, name)) return Fail(ERROR_NOT_SUPPORTED);
  if (const uint32_t error = Check(info)) return Fail(error);
  const uint32_t result = WriteRegistry(PrinterKey(name), ValuesOf(info));
  if (result != ERROR_SUCCESS) return Fail(result);
  if (info.pPortName) SpoolerService::Get()->Wake(info.pPortName);  // the jobs move to the new port
  return true;
}

int32_t DocumentPropertiesW(Handle printer, const char16_t*, DEVMODEW* output, uint32_t size,
                            uint32_t mode) {
  constexpr int32_t kFailed = -1, kDone = 1;
  const std::u16string name = PrinterOf(printer);
  if (name.empty()) return kFailed;
  const std::string devMode = DefaultDevMode(name);
  if (!(mode & DM_OUT_BUFFER) || !output) return static_cast<int32_t>(devMode.size());
  if (devMode.size() > size) {
    SetLastError(ERROR_INSUFFICIENT_BUFFER);
    return kFailed;
  }
  std::memcpy(output, devMode.data(), devMode.size());
  return kDone;
}

}  // namespace platform
