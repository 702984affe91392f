#include "driver/ui/sheets/page_table.h"

#include "driver/modeldb/database/model_library.h"
#include "driver/ui/advanced_setup/advanced_setup_page.h"
#include "driver/ui/fonts/barcode_fonts_page.h"
#include "driver/ui/fonts/command_fonts_page.h"
#include "driver/ui/job_pages/custom_commands_page.h"
#include "driver/ui/job_pages/dithering_page.h"
#include "driver/ui/job_pages/international_page.h"
#include "driver/ui/job_pages/options_page.h"
#include "driver/ui/memory_cards/printer_memory_page.h"
#include "driver/ui/printer_pages/about_page.h"
#include "driver/ui/printer_pages/language_page.h"
#include "driver/ui/printer_pages/printer_settings_page.h"
#include "driver/ui/settings_files/import_export_page.h"
#include "driver/ui/stocks/stocks_page.h"
#include "driver/ui/tool_libraries/tools_page.h"

namespace thermui {
namespace {

enum Sheets { kDocument = 1, kDevice = 2, kBoth = 3 };

struct PageRow {
  int Template;
  Sheets On;
  bool IsOffered;
  std::unique_ptr<Page> (*Make)(PageData& data);
};

template <typename Class>
std::unique_ptr<Page> Make(PageData& data) {
  return std::make_unique<Class>(data);
}

std::vector<PageRow> PageTable(const PageData& data) {
  const int family = data.Family();
  const bool dithers = family != 0 && family != 519 && GetInstallNumber(105) == 0;
  const bool ordinary = !data.IsLabelProgram();
  const bool hasBarcodes = !data.Model->Barcodes.empty() && data.Capability("UseBarDlg"_param) != 0;
  const bool takesCommands = GetInstallNumber(104) == 0;
  const int about = data.Capability("AboutDlg"_param);
  return {
      {kOptionsPage, kDocument, true, Make<OptionsPage>},
      {110, kDevice, true, Make<PrinterSettingsPage>},
      {family, kDocument, family != 0, Make<AdvancedSetupPage>},
      {132, kDocument, dithers, Make<DitheringPage>},
      {kStocksPage, kBoth, true, Make<StocksPage>},
      {kLanguagePage, kDevice, ordinary, Make<LanguagePage>},
      {kPrinterMemoryPage, kDocument, data.Model->MemoryCards[0].Size != 0,
       Make<PrinterMemoryPage>},
      {kBarcodeFontsPage, kBoth, hasBarcodes && ordinary, Make<BarcodeFontsPage>},
      {145, kBoth, takesCommands, Make<CommandFontsPage>},
      {kInternationalPage, kDocument, data.Capability("CPSupport"_param) != 0,
       Make<InternationalPage>},
      {kCustomCommandsPage, kDocument, takesCommands, Make<CustomCommandsPage>},
      {133, kDocument, true, Make<ImportExportPage>},
      {117, kDocument, GetInstallNumber(107) == 323, Make<ToolsPage>},
      {about, kBoth, about != 0, Make<AboutPage>},
  };
}

}  // namespace

std::vector<int> SheetPages(const PageData& data) {
  std::vector<int> templates;
  for (const PageRow& row : PageTable(data))
    if (row.IsOffered && row.On & (data.IsDeviceSheet ? kDevice : kDocument))
      templates.push_back(row.Template);
  return templates;
}

std::unique_ptr<Page> MakePage(PageData& data, int templateNumber) {
  for (const PageRow& row : PageTable(data))
    if (row.Template == templateNumber) return row.Make(data);
  return nullptr;
}

}  // namespace thermui
