// Access to the user-interface library of a printer driver (DRIVER_INFO_2::pConfigFile): the
// functions for programs, and those that the library must export. If they fail, the last error is
// set to a result code.
#pragma once

#include <cstdint>

#include "platform/spooler.h"

namespace platform {

// ---- For programs. `parent` is a QWidget or null. Property sheets need a QApplication's thread.

// Further bits of DocumentPropertiesMode.
inline constexpr uint32_t DM_UPDATE = 1, DM_IN_PROMPT = 4, DM_IN_BUFFER = 8;
inline constexpr int32_t IDOK = 1, IDCANCEL = 2;

// The driver merges `input` (DM_IN_BUFFER) into the printer's defaults, lets the user change the
// result (DM_IN_PROMPT) and copies it to `output` (DM_OUT_BUFFER), which holds `size` bytes and may
// be the input. Returns IDOK or IDCANCEL; with mode 0, the size needed; on failure, a negative
// value. The overload in spooler.h only fetches the stored defaults and never calls the driver.
ORVPLATFORM_EXPORT int32_t DocumentPropertiesW(void* parent, Handle printer, DEVMODEW* output,
                                               uint32_t size, const DEVMODEW* input, uint32_t mode);

// Asks the driver whether it can print with these settings. If so, it signs them: their checksum is
// corrected after a program has changed them.
ORVPLATFORM_EXPORT bool QueryPrint(Handle printer, DEVMODEW* devMode);

// Shows the property sheet of the printer. Returns IDOK, IDCANCEL or, if it fails, a negative
// value.
ORVPLATFORM_EXPORT int32_t PrinterProperties(void* parent, Handle printer);

enum DeviceCapability : uint16_t {
  DC_FIELDS = 1,
  DC_PAPERS = 2,     // uint16_t each
  DC_PAPERSIZE = 3,  // two int32_t each, tenths of a millimetre
  DC_MINEXTENT = 4,
  DC_MAXEXTENT = 5,
  DC_BINS = 6,
  DC_DUPLEX = 7,
  DC_SIZE = 8,
  DC_EXTRA = 9,
  DC_VERSION = 10,
  DC_DRIVER = 11,
  DC_BINNAMES = 12,  // 24 char16_t each
  DC_ENUMRESOLUTIONS = 13,
  DC_FILEDEPENDENCIES = 14,
  DC_TRUETYPE = 15,
  DC_PAPERNAMES = 16,  // 64 char16_t each
  DC_ORIENTATION = 17,
  DC_COPIES = 18,
  DC_BINADJUST = 19,
  DC_EMF_COMPLIANT = 20,
  DC_MEDIAREADY = 29,
};

// The capability's value. For a list that is the number of entries, which are copied to `output`
// unless that is null. -1 on failure, also when the list does not fit into `size` bytes.
ORVPLATFORM_EXPORT int32_t DeviceCapabilitiesW(Handle printer, DeviceCapability capability,
                                               void* output, uint32_t size,
                                               const DEVMODEW* devMode = nullptr);

// ---- For the user-interface library, which exports functions with these names and types.

struct DEVICEPROPERTYHEADER {
  Handle hPrinter;
  const char16_t* pszPrinterName;
};

struct DOCUMENTPROPERTYHEADER {
  Handle hPrinter;
  const char16_t* pszPrinterName;
  DEVMODEW* pdmIn;  // the driver may repair its checksum
  DEVMODEW* pdmOut;
  uint32_t cbOut;  // the room at pdmOut; receives the size of the driver's DEVMODEW
  uint32_t fMode;
};

struct PROPSHEETUI_INFO {
  void* Parent;
  int32_t Result;  // receives IDOK or IDCANCEL
};

struct DEVQUERYPRINT_INFO {
  uint16_t Level;
  Handle hPrinter;
  DEVMODEW* pDevMode;
  char16_t* pszErrorStr;
  uint32_t cchErrorStr;
  uint32_t cchNeeded;
};

struct DRIVER_UPGRADE_INFO_1 {
  const char16_t* pPrinterName;
};

enum ConvertDevModeMode : uint32_t { CDM_CONVERT = 1, CDM_CONVERT351 = 2, CDM_DRIVER_DEFAULT = 4 };
inline constexpr int32_t PRINTER_EVENT_INITIALIZE = 3;

namespace driver_ui {

// Shows the property sheet of the printer until the user closes it. Returns 1, or -1 if it fails.
using DrvDevicePropertySheets = int32_t(PROPSHEETUI_INFO* info, DEVICEPROPERTYHEADER* header);
// Shows the property sheet of a job's settings until the user closes it, or merges the settings
// without a window when `info` is null. Returns 1, or -1 on failure; with fMode 0 and without
// `info`, the size of the driver's DEVMODEW.
using DrvDocumentPropertySheets = int32_t(PROPSHEETUI_INFO* info, DOCUMENTPROPERTYHEADER* header);
using DrvConvertDevMode = bool(const char16_t* printerName, DEVMODEW* input, DEVMODEW* output,
                               uint32_t* size, uint32_t mode);
using DevQueryPrintEx = bool(DEVQUERYPRINT_INFO* info);
using DrvDeviceCapabilities = int32_t(Handle printer, const char16_t* deviceName,
                                      uint16_t capability, void* output, uint32_t size,
                                      DEVMODEW* devMode);
using DrvPrinterEvent = bool(const char16_t* printerName, int32_t event, uint32_t flags,
                             intptr_t parameter);
using DrvUpgradePrinter = bool(uint32_t level, const DRIVER_UPGRADE_INFO_1* info);

}  // namespace driver_ui
}  // namespace platform
