#include "driver/ui/services/devmode_services.h"

#include <cstring>

#include "base/one_of.h"
#include "driver/modeldb/devmode/device_params.h"
#include "driver/modeldb/paper/paper_size.h"
#include "driver/resources/texts/strings.h"
#include "driver/ui/printer/devmode_acceptance.h"
#include "driver/ui/printer/language_choice.h"
#include "platform/printer_handle.h"

namespace thermui {
namespace {

using namespace platform;

bool Convert(const DEVMODEW* input, DEVMODEW* output, uint32_t& size) {
  if (!output || size < offsetof(DEVMODEW, dmFields)) return Fail(ERROR_INVALID_PARAMETER);
  const uint32_t needed = output->dmSize + output->dmDriverExtra;
  if (size < needed || CopyPublicDevMode(input, output) < 0) return Fail(ERROR_INVALID_PARAMETER);
  size = needed;
  return true;
}

bool HasRoom(const DEVMODEW* output, uint32_t& size, uint32_t needed) {
  return (std::exchange(size, needed) >= needed && output) || Fail(ERROR_INSUFFICIENT_BUFFER);
}

bool ConvertToOldForm(const DEVMODEW* input, DEVMODEW* output, uint32_t& size) {
  constexpr uint16_t kOldPublicSize = 188;
  if (!HasRoom(output, size, kOldPublicSize + kPrivateSize)) return false;
  if (!input) return Fail(ERROR_INVALID_PARAMETER);
  std::vector<char> converted(kDriverDevModeSize);  // input and output may be the same memory
  auto& old = *reinterpret_cast<DEVMODEW*>(converted.data());
  old.dmSpecVersion = 0x320;
  old.dmDriverVersion = 0x350;
  old.dmSize = kOldPublicSize;
  old.dmDriverExtra = kPrivateSize;
  if (CopyPublicDevMode(input, &old) < 0) return Fail(ERROR_INVALID_PARAMETER);
  if (const DriverDevMode* const own = AsFullPrivateDevMode(input))
    std::memcpy(&converted[kOldPublicSize], &own->Private, kPrivateSize);
  std::memcpy(output, converted.data(), size);
  return true;
}

bool MakeDriverDefault(const char16_t* printerName, DEVMODEW* output, uint32_t& size) {
  if (!HasRoom(output, size, kDriverDevModeSize)) return false;
  const PrinterHandleGuard printer(printerName);
  const std::optional<PrinterInfo2> info = GetPrinterInfo2(printer.Get());
  const std::unique_ptr<PrinterModel> model = LoadModelForPrinter(printer.Get());
  if (!info || !model) return false;
  const DriverDevMode defaults = PrinterDefaults(*model, info->DriverName, *info);
  std::memcpy(output, &defaults, kDriverDevModeSize);
  return true;
}

// Returns the number of the text that describes the error, or 0.
int FindFault(const DEVMODEW& devMode, PrinterModel& model) {
  if (devMode.dmSize != kPublicSize) return 287;
  if (!base::IsOneOf(devMode.dmOrientation, DMORIENT_PORTRAIT, DMORIENT_LANDSCAPE)) return 288;
  DriverDevMode copy{.Public = devMode};
  if (AsFullPrivateDevMode(&devMode)) std::memcpy(&copy, &devMode, kDriverDevModeSize);
  const int32_t copies = GetDevModeParam(copy, "Quantity"_param);
  if (ResolvePaperSize(model.Printer, &model, &copy) == PaperSource::UnknownForm) return 285;
  const bool hasSize = devMode.dmFields & DM_PAPERLENGTH && devMode.dmFields & DM_PAPERWIDTH;
  if (hasSize && (devMode.dmPaperLength == 0 || devMode.dmPaperWidth == 0)) return 289;
  if (copies <= 0 || copies > model.Capabilities["MaxCopies"_param]) return 284;
  if (devMode.dmColor != 1) return 283;
  if (!base::IsOneOf(devMode.dmDriverExtra, 0, kPrivateSize)) return 282;
  if (devMode.dmPrintQuality != model.JobDefaults["HDPI"_param] ||
      devMode.dmYResolution != model.JobDefaults["VDPI"_param])
    return 281;
  return 0;
}

}  // namespace

bool DrvConvertDevMode(const char16_t* printerName, DEVMODEW* input, DEVMODEW* output,
                       uint32_t* size, uint32_t mode) {
  if (input && AcceptDevMode(*input) == DevModeVerdict::Damaged) return Fail(ERROR_INVALID_DATA);
  if (size && mode == CDM_CONVERT) return Convert(input, output, *size);
  if (size && mode == CDM_CONVERT351) return ConvertToOldForm(input, output, *size);
  if (size && mode == CDM_DRIVER_DEFAULT) return MakeDriverDefault(printerName, output, *size);
  return Fail(ERROR_INVALID_PARAMETER);
}

bool DevQueryPrintEx(DEVQUERYPRINT_INFO* info) {
  if (!info || info->Level == 0) {
    SetLastError(ERROR_INVALID_PARAMETER);
    return true;  // a failed query must not delay the job
  }
  if (!info->pDevMode) return true;
  const std::unique_ptr<PrinterModel> model = LoadModelForPrinter(info->hPrinter);
  if (!model) return false;
  const int fault = FindFault(*info->pDevMode, *model);
  if (fault == 0) {
    StampDevModeChecksum(*info->pDevMode);
    return true;
  }
  const UiLanguage language(ReadUiLanguage(*model));
  const std::u16string message = LoadResString(fault);
  info->cchNeeded = static_cast<uint32_t>(message.size() + 1);
  if (info->pszErrorStr && info->cchErrorStr > 0)
    info->pszErrorStr[message.copy(info->pszErrorStr, info->cchErrorStr - 1)] = u'\0';
  return false;
}

}  // namespace thermui
