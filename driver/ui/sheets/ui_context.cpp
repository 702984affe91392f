#include "driver/ui/sheets/ui_context.h"

#include "base/fixed_text.h"
#include "driver/modeldb/merge/merge_devmode.h"
#include "driver/modeldb/storage/printer_data.h"
#include "driver/ui/frame/length_fields.h"
#include "driver/ui/lists/stock_forms.h"
#include "driver/ui/lists/stock_list.h"

namespace thermui {
namespace {

bool IsDocumentsOwn(const platform::DEVMODEW& devMode) {
  const DriverDevMode* const own = AsFullPrivateDevMode(&devMode);
  return own && own->Private.DocumentSettings != 0;
}

}  // namespace

std::unique_ptr<PageData> CreateUiContext(platform::Handle printer,
                                          const platform::DEVMODEW* incoming, bool force) {
  const std::optional<PrinterInfo2> info = GetPrinterInfo2(printer);
  if (!info) return nullptr;
  auto data = std::make_unique<PageData>();
  data->Printer = printer;
  data->PrinterName = info->Name;
  data->Model = LoadModelForPrinter(printer);
  if (!data->Model) {
    platform::SetLastError(platform::ERROR_UNKNOWN_PRINTER_DRIVER);
    return nullptr;
  }
  data->DevMode = PrinterDefaults(*data->Model, info->DriverName, *info);
  if (incoming && force && !IsDocumentsOwn(*incoming))
    data->DevMode.Private.DocumentSettings = 1;
  else if (incoming)
    MergeDevMode(data->DevMode.Public, *incoming, printer, data->Model.get());
  ResolveLocaleUnit(data->DevMode);
  data->StockIndex = FindStockIndex(*data->Model, data->DevMode);
  RegisterStockForms(printer, data->Model->Stocks);
  return data;
}

DriverDevMode StorePageData(const PageData& data) {
  DriverDevMode devMode = data.DevMode;
  // The number of copies is ignored unless it is marked as set.
  devMode.Public.dmFields |= platform::DM_COPIES;
  SetDevModeStock(*data.Model, devMode, data.StockIndex);
  StampDevModeChecksum(devMode.Public);
  return devMode;
}

uint32_t SaveDeviceSettings(const PageData& data) {
  PrinterDataChange change;
  for (int number = kJobParams.First; number < kJobParams.End(); ++number)
    change.SetSwitch(GetParamName(number), data.Param(number));
  for (int slot = 0; const auto& card : data.DevMode.Private.CardImages)
    change.SetText(kDriverDataKey, std::string("Slot").append(std::to_string(slot++)),
                   base::TextOf(card));
  return change.Store(data.Printer);
}

}  // namespace thermui
