#include "driver/ui/services/installation.h"

#include <mutex>

#include "base/text.h"
#include "driver/ui/lists/stock_forms.h"
#include "driver/ui/settings_files/import_settings.h"
#include "driver/ui/tool_libraries/tool_entries.h"
#include "platform/printer_handle.h"

namespace thermui {
namespace {

std::mutex UpgradeLock;

// If the data file is a settings file for the model's family, its settings become the printer's
// defaults.
bool InstallDefaultSettings(std::unique_ptr<PrinterModel> model) {
  CopyToolInfo(*model);
  const std::string file = model->DataFilePath;
  if (ClassifySettingsFile(file, *model) != SettingsFileKind::ThisFamily) return true;
  PageData data{.Printer = model->Printer, .Model = std::move(model)};
  InitDefaultDevMode(data.DevMode, base::DecodeBytes(data.Model->PrinterName), data.Model.get());
  try {
    ImportDriverSettings(data, file);
  } catch (const std::runtime_error&) {
    return true;  // the printer works with its existing defaults
  }
  StampDevModeChecksum(data.DevMode.Public);
  return platform::SetPrinterW(data.Printer, {.pDevMode = &data.DevMode.Public});
}

}  // namespace

bool DrvPrinterEvent(const char16_t* printerName, int32_t event, uint32_t, intptr_t) {
  if (event != platform::PRINTER_EVENT_INITIALIZE) return true;
  const platform::PrinterHandleGuard printer(printerName);
  if (auto model = LoadModelForPrinter(printer.Get())) InstallDefaultSettings(std::move(model));
  return true;
}

bool DrvUpgradePrinter(uint32_t level, const platform::DRIVER_UPGRADE_INFO_1* info) {
  if (level != 1 || !info || !info->pPrinterName) return true;
  const platform::PrinterHandleGuard printer(info->pPrinterName);
  if (!printer) return true;
  std::unique_ptr<PrinterModel> model = LoadModelForPrinter(printer.Get());
  if (!model) return false;
  const std::lock_guard guard(UpgradeLock);
  UpgradeStockForms(printer.Get(), model->Stocks);
  return InstallDefaultSettings(std::move(model));
}

}  // namespace thermui
