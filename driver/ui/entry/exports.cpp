// The functions that the library exports to the spooler. They catch all exceptions.
#include "driver/modeldb/database/model_library.h"
#include "driver/ui/printer/model_loading.h"
#include "driver/ui/services/device_capabilities.h"
#include "driver/ui/services/devmode_services.h"
#include "driver/ui/services/installation.h"
#include "driver/ui/sheets/property_sheets.h"
#include "platform/entry_point.h"
#include "thermui64_export.h"

using namespace platform;

namespace {

// For functions that return -1 on failure and not 0.
template <typename Function, typename... Arguments>
int32_t NegativeOnThrow(Function function, Arguments... arguments) {
  try {
    return function(arguments...);
  } catch (const std::exception&) {
    SetLastError(ERROR_GEN_FAILURE);
    return -1;
  }
}

}  // namespace

extern "C" {

THERMUI64_EXPORT int32_t DrvDevicePropertySheets(PROPSHEETUI_INFO* info,
                                                 DEVICEPROPERTYHEADER* header) {
  return NegativeOnThrow(thermui::DrvDevicePropertySheets, info, header);
}

THERMUI64_EXPORT int32_t DrvDocumentPropertySheets(PROPSHEETUI_INFO* info,
                                                   DOCUMENTPROPERTYHEADER* header) {
  return NegativeOnThrow(thermui::DrvDocumentPropertySheets, info, header);
}

THERMUI64_EXPORT int32_t DrvDeviceCapabilities(Handle printer, const char16_t* deviceName,
                                               uint16_t capability, void* output, uint32_t size,
                                               DEVMODEW* devMode) {
  return NegativeOnThrow(thermui::DrvDeviceCapabilities, printer, deviceName, capability, output,
                         size, devMode);
}

THERMUI64_EXPORT bool DrvConvertDevMode(const char16_t* printerName, DEVMODEW* input,
                                        DEVMODEW* output, uint32_t* size, uint32_t mode) {
  return kEntryPoint<thermui::DrvConvertDevMode>(printerName, input, output, size, mode);
}

THERMUI64_EXPORT bool DevQueryPrintEx(DEVQUERYPRINT_INFO* info) {
  return kEntryPoint<thermui::DevQueryPrintEx>(info);
}

THERMUI64_EXPORT bool DrvPrinterEvent(const char16_t* printerName, int32_t event, uint32_t flags,
                                      intptr_t parameter) {
  return kEntryPoint<thermui::DrvPrinterEvent>(printerName, event, flags, parameter);
}

THERMUI64_EXPORT bool DrvUpgradePrinter(uint32_t level, const DRIVER_UPGRADE_INFO_1* info) {
  return kEntryPoint<thermui::DrvUpgradePrinter>(level, info);
}

THERMUI64_EXPORT bool GetCDatStructure(thermdrv::CDatTable* table, int32_t* count) {
  return thermdrv::GetCDatStructure(table, count);
}

THERMUI64_EXPORT bool InstallDefine(int32_t key, const char** text) {
  return thermui::FallbackInstallDefine(key, text);
}
}
