#include "driver/ui/sheets/property_sheets.h"

#include <cstring>
#include <utility>

#include "driver/resources/interface/sheet.h"
#include "driver/ui/frame/help_topics.h"
#include "driver/ui/printer/devmode_acceptance.h"
#include "driver/ui/printer/language_choice.h"
#include "driver/ui/printer/printer_values.h"
#include "driver/ui/sheets/page_table.h"
#include "driver/ui/sheets/ui_context.h"
#include "platform/library.h"

namespace thermui {
namespace {

using namespace platform;

constexpr int32_t kDone = 1, kFailed = -1;

int32_t Failed(uint32_t error) {
  SetLastError(error);
  return kFailed;
}

// Loads the resource library. This also loads Qt, which no other part of the driver needs.
int32_t RunSheet(PageData& data, PROPSHEETUI_INFO& info) {
  void* const run = LoadFunction(u"drvresENG56.DLL", kRunSheetEntryPoint);
  if (!run) return Failed(ERROR_FILE_NOT_FOUND);
  const UiLanguage language(ChooseUiLanguage(*data.Model, data.DevMode));
  data.MakePage = [&data](int templateNumber) { return MakePage(data, templateNumber); };
  Sheet sheet{info.Parent, data.PrinterName, UiLanguage::Current(), HasHelp(), {}};
  for (const int page : SheetPages(data))
    sheet.Pages.push_back({page, [&data, page] { return MakePage(data, page); }});
  const int result = reinterpret_cast<RunSheetFunction>(run)(&sheet);
  if (result == kNoWindows) return Failed(ERROR_NOT_SUPPORTED);
  info.Result = result == kOk ? IDOK : IDCANCEL;
  return kDone;
}

}  // namespace

int32_t DrvDevicePropertySheets(PROPSHEETUI_INFO* info, DEVICEPROPERTYHEADER* header) {
  if (!info || !header) return Failed(ERROR_INVALID_PARAMETER);
  const std::unique_ptr<PageData> data = CreateUiContext(header->hPrinter, nullptr, false);
  if (!data) return kFailed;
  data->IsDeviceSheet = true;
  if (RunSheet(*data, *info) == kFailed) return kFailed;
  const uint32_t stored = info->Result == IDOK ? SaveDeviceSettings(*data) : ERROR_SUCCESS;
  return stored == ERROR_SUCCESS ? kDone : Failed(stored);
}

int32_t DrvDocumentPropertySheets(PROPSHEETUI_INFO* info, DOCUMENTPROPERTYHEADER* header) {
  if (!header) return Failed(ERROR_INVALID_PARAMETER);
  const uint32_t room = std::exchange(header->cbOut, kDriverDevModeSize);
  if (!info && (header->fMode == 0 || !header->pdmOut)) return kDriverDevModeSize;
  const bool saves = header->pdmOut && header->fMode & (DM_UPDATE | DM_OUT_BUFFER);
  if (saves && room < kDriverDevModeSize) return Failed(ERROR_INSUFFICIENT_BUFFER);

  const DEVMODEW* incoming = header->pdmIn;
  DEVMODEW publicPart{};
  if (incoming && AcceptDevMode(*header->pdmIn) != DevModeVerdict::Own) {
    std::memcpy(&publicPart, incoming, std::min<size_t>(incoming->dmSize, sizeof publicPart));
    publicPart.dmDriverExtra = 0;
    incoming = &publicPart;
  }
  const bool force = !info && ReadPrinterSwitch(header->hPrinter, "ForceDriverSettings") == 1;
  const std::unique_ptr<PageData> data = CreateUiContext(header->hPrinter, incoming, force);
  if (!data || (info && RunSheet(*data, *info) == kFailed)) return kFailed;
  if (saves && (!info || info->Result == IDOK)) {
    const DriverDevMode result = StorePageData(*data);
    std::memcpy(header->pdmOut, &result, kDriverDevModeSize);
  }
  return kDone;
}

}  // namespace thermui
