#include "driver/render/entry/device_lifecycle.h"

#include <mutex>

#include "base/fixed_text.h"
#include "base/text.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/devmode/private_part.h"
#include "driver/modeldb/fonts/font_metrics.h"
#include "driver/modeldb/loading/load_model.h"
#include "driver/modeldb/merge/merge_devmode.h"
#include "driver/modeldb/text/fields.h"
#include "driver/render/context/printer_info.h"
#include "driver/render/device/capabilities.h"
#include "driver/render/device/find_pdev.h"
#include "driver/render/device/units.h"
#include "driver/render/job/batch_cut.h"
#include "driver/render/job/job_buffer.h"
#include "driver/render/page/band.h"
#include "platform/spooler.h"

namespace thermdrv {
namespace {

using namespace platform;

// The version 5.1.16 in the form in which templates and label programs read it.
constexpr int32_t kDriverBuild = 5116;

// Returns whether the private part of the DEVMODE can be used. Label programs do not update its
// checksum, so for them the checksum is ignored.
bool IsTrusted(const DEVMODEW& own) {
  constexpr int kLabelProgram = 3;
  constexpr int kCreatorBase = 500;
  const PrivatePart<const DEVMODEW> part(own);
  const int creator = part.CreatorVersion();
  return part.Mode() == kLabelProgram ||
         part.Mode() == (creator > kCreatorBase ? creator - kCreatorBase : creator) ||
         CheckDevModeChecksum(own);
}

// Checks the caller's DEVMODE. Returns true when it can be used as it is, and false when it must be
// merged into the printer's default settings.
bool JudgeCallerDevMode(DEVMODEW& devMode, std::u16string_view deviceName) {
  constexpr int32_t kOemDefine = 107, kOemWithPrinterDefaults = 326;
  const bool standsAlone = GetInstallNumber(kOemDefine) != kOemWithPrinterDefaults;
  if (!IsDriverDevMode(devMode)) return standsAlone;
  if (!IsTrusted(devMode)) {
    devMode.dmDriverExtra = 0;
    return false;
  }
  StampDevModeChecksum(devMode);
  return standsAlone || base::TextOf(devMode.dmDeviceName) == deviceName;
}

PortKind PortKindOf(std::u16string_view portName) {
  constexpr std::pair<std::string_view, PortKind> kPrefixes[] = {{"LPT", PortKind::Lpt},
                                                                 {"COM", PortKind::Com},
                                                                 {"USB", PortKind::Usb},
                                                                 {"LAN", PortKind::Lan}};
  const std::string start = base::EncodeBytes(portName.substr(0, 3));
  for (const auto& [prefix, kind] : kPrefixes)
    if (CompareNoCase(start, prefix) == 0) return kind;
  return PortKind::Other;
}

std::unique_ptr<PrinterModel> LoadModel(Handle printer, const DEVMODEW* devMode) {
  static std::mutex ModelLock;
  const auto driver = ReadDriverInfo(printer);
  if (!driver) return nullptr;
  const std::lock_guard lock(ModelLock);
  auto model = LoadPrinterModel(printer, driver->DataFile, devMode);
  return model ? BuildDeviceFontTable(std::move(model)) : nullptr;
}

SpoolWriter::Sink SpoolerOf(Handle printer) {
  return [printer](std::string_view bytes) {
    uint32_t written = 0;
    return WritePrinter(printer, bytes.data(), static_cast<uint32_t>(bytes.size()), &written) &&
           written == bytes.size();
  };
}

void TakeSettings(DriverPdev& pdev, const DEVMODEW* caller, std::optional<DriverDevMode> defaults) {
  const auto merge = [&](DEVMODEW& into, const DEVMODEW& from) {
    MergeDevMode(into, from, pdev.Printer, pdev.Model.get());
  };
  if (defaults && caller) merge(defaults->Public, *caller);
  if (defaults || caller) merge(pdev.DevMode.Public, defaults ? defaults->Public : *caller);
}

std::unique_ptr<DriverPdev> CreateDeviceContext(DEVMODEW* devMode, std::u16string_view deviceName,
                                                Handle printer) {
  const bool standsAlone = devMode && JudgeCallerDevMode(*devMode, deviceName);
  auto model = LoadModel(printer, devMode);
  if (!model) return nullptr;
  auto pdev = std::make_unique<DriverPdev>(std::move(model), SpoolerOf(printer));
  const PrinterInfo info = ReadPrinterInfo(printer).value_or(PrinterInfo{});
  pdev->Port = PortKindOf(info.PortName);
  pdev->PrinterIsBidi = info.IsBidi;

  InitDefaultDevMode(pdev->DevMode, deviceName, pdev->Model.get());
  TakeSettings(*pdev, devMode, standsAlone ? std::nullopt : info.Defaults);
  ConvertSettingsToDots(*pdev);
  pdev->SetParam("Version"_param, kDriverBuild);
  return pdev;
}

uint32_t HookedCalls(DriverPdev& pdev) {
  return HOOK_BITBLT | HOOK_STRETCHBLT | HOOK_TEXTOUT | HOOK_PAINT | HOOK_STROKEPATH |
         HOOK_FILLPATH | HOOK_STROKEANDFILLPATH | HOOK_COPYBITS |
         (pdev.Param("SubstLines"_param) ? 0u : HOOK_LINETO);
}

}  // namespace

DHPDEV DrvEnablePDEV(DEVMODEW* devMode, GDIINFO* gdiInfo, DEVINFO* devInfo,
                     const char16_t* deviceName, Handle printer) {
  auto pdev = CreateDeviceContext(devMode, deviceName, printer);
  if (pdev) {
    *gdiInfo = BuildGdiInfo(*pdev);
    *devInfo = BuildDevInfo(*pdev);
    StampDevModeChecksum(pdev->DevMode.Public);
    devInfo->hpalDefault = pdev->Palette = EngCreatePalette(PaletteColors(*pdev));
    if (pdev->Palette) return pdev.release();
  }
  SetLastError(ERROR_INVALID_PARAMETER);
  return nullptr;
}

void DrvCompletePDEV(DHPDEV handle, HDEV device) {
  if (DriverPdev* const pdev = FindPdev(handle)) pdev->Hdev = device;
}

bool DrvResetPDEV(DHPDEV oldHandle, DHPDEV successorHandle) {
  DriverPdev* const old = FindPdev(oldHandle);
  DriverPdev* const successor = FindPdev(successorHandle);
  if (!old || !successor) return false;
  if (!old->Writer.InDocument()) return true;
  // The new device context starts the job again, so the pages held back by the old one must be sent
  // now.
  ReleasePageEnd(*old, false);
  if (old->Writer.Buffering()) FlushJobBuffer(*old);
  successor->PageNum = old->PageNum;
  successor->BatchNum = old->BatchNum;
  successor->UniquePageNum = old->UniquePageNum;
  successor->DocNameAnsi = old->DocNameAnsi;
  successor->ContinuedAcrossReset = true;
  successor->Writer.StartDocument();
  return !old->Writer.Failed();
}

void DrvDisablePDEV(DHPDEV handle) {
  const std::unique_ptr<DriverPdev> pdev(FindPdev(handle));
  if (pdev) EngDeletePalette(pdev->Palette);
}

SURFOBJ* DrvEnableSurface(DHPDEV handle) {
  DriverPdev* const pdev = FindPdev(handle);
  if (!pdev) return nullptr;
  const Rect area = FullBandRect(*pdev);
  SURFOBJ* const band = EngCreateBitmap({area.Right, area.Bottom}, BandFormat(*pdev));
  if (band && EngAssociateSurface(band, pdev->Hdev, HookedCalls(*pdev)))
    return pdev->BandSurface = band;
  if (band) EngDeleteSurface(band);
  SetLastError(band ? ERROR_INVALID_PARAMETER : ERROR_OUTOFMEMORY);
  return nullptr;
}

void DrvDisableSurface(DHPDEV handle) {
  DriverPdev* const pdev = FindPdev(handle);
  if (pdev && pdev->BandSurface) EngDeleteSurface(std::exchange(pdev->BandSurface, nullptr));
}

}  // namespace thermdrv
