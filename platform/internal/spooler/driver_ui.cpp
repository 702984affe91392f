#include "platform/internal/spooler/driver_ui.h"

#include <cstring>
#include <vector>

#include "platform/driver_ui.h"
#include "platform/internal/spooler/open_printer.h"
#include "platform/internal/store/print_keys.h"
#include "platform/library.h"

namespace platform {
namespace {

constexpr int32_t kFailed = -1;

// Finds an exported function of the printer's driver. An empty printer name means an earlier
// failure, whose last error is kept.
template <typename Function>
Function* FindExport(const std::u16string& printer, const char* name) {
  if (printer.empty()) return nullptr;
  const std::u16string library = ReadText(DriverKey(DriverOfPrinter(printer)), kConfigFileValue);
  void* const function = library.empty() ? nullptr : LoadFunction(library, name);
  if (!function) SetLastError(ERROR_UNKNOWN_PRINTER_DRIVER);
  return reinterpret_cast<Function*>(function);
}

// A copy of a DEVMODE for the driver. The driver may write to its input, and always reads a whole
// public part, even if an older DEVMODE has a shorter one.
class DevModeCopy {
 public:
  explicit DevModeCopy(const DEVMODEW* source) {
    if (!source) return;
    const size_t size = size_t{source->dmSize} + source->dmDriverExtra;
    FStorage.resize(size / sizeof(DEVMODEW) + 1);
    std::memcpy(FStorage.data(), source, size);
  }

  DEVMODEW* Get() { return FStorage.empty() ? nullptr : FStorage.data(); }

 private:
  std::vector<DEVMODEW> FStorage;
};

}  // namespace

int32_t DocumentPropertiesW(void* parent, Handle printer, DEVMODEW* output, uint32_t size,
                            const DEVMODEW* input, uint32_t mode) {
  const std::u16string name = PrinterOf(printer);
  auto* const sheets =
      FindExport<driver_ui::DrvDocumentPropertySheets>(name, "DrvDocumentPropertySheets");
  if (!sheets) return kFailed;
  DevModeCopy copy(mode & DM_IN_BUFFER ? input : nullptr);
  DOCUMENTPROPERTYHEADER header{printer, name.c_str(), copy.Get(), output, size, mode};
  if (!(mode & DM_IN_PROMPT)) return sheets(nullptr, &header);
  PROPSHEETUI_INFO info{parent, IDCANCEL};
  return sheets(&info, &header) < 0 ? kFailed : info.Result;
}

bool QueryPrint(Handle printer, DEVMODEW* devMode) {
  auto* const query = FindExport<driver_ui::DevQueryPrintEx>(PrinterOf(printer), "DevQueryPrintEx");
  DEVQUERYPRINT_INFO info{.Level = 1, .hPrinter = printer, .pDevMode = devMode};
  return query && query(&info);
}

int32_t PrinterProperties(void* parent, Handle printer) {
  const std::u16string name = PrinterOf(printer);
  auto* const sheets =
      FindExport<driver_ui::DrvDevicePropertySheets>(name, "DrvDevicePropertySheets");
  DEVICEPROPERTYHEADER header{printer, name.c_str()};
  PROPSHEETUI_INFO info{parent, IDCANCEL};
  return !sheets || sheets(&info, &header) < 0 ? kFailed : info.Result;
}

int32_t DeviceCapabilitiesW(Handle printer, DeviceCapability capability, void* output,
                            uint32_t size, const DEVMODEW* devMode) {
  const std::u16string name = PrinterOf(printer);
  auto* const query = FindExport<driver_ui::DrvDeviceCapabilities>(name, "DrvDeviceCapabilities");
  if (!query) return kFailed;
  return query(printer, name.c_str(), capability, output, size, DevModeCopy(devMode).Get());
}

std::string DriverDefaultDevMode(const std::u16string& printer) {
  auto* const convert = FindExport<driver_ui::DrvConvertDevMode>(printer, "DrvConvertDevMode");
  if (!convert) return {};
  uint32_t size = 0;
  convert(printer.c_str(), nullptr, nullptr, &size, CDM_DRIVER_DEFAULT);
  std::vector<DEVMODEW> storage(size / sizeof(DEVMODEW) + 1);
  if (!convert(printer.c_str(), nullptr, storage.data(), &size, CDM_DRIVER_DEFAULT)) return {};
  return {reinterpret_cast<const char*>(storage.data()), size};
}

void RaiseInstallEvent(const std::u16string& printer) {
  if (auto* const event = FindExport<driver_ui::DrvPrinterEvent>(printer, "DrvPrinterEvent"))
    event(printer.c_str(), PRINTER_EVENT_INITIALIZE, 0, 0);
}

}  // namespace platform
