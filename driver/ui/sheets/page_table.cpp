#include "driver/ui/sheets/page_table.h"

#include "driver/modeldb/database/model_library.h"
#include "driver/ui/job_pages/dithering_page.h"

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
  return {
      // Advanced Setup: {family, kDocument, family != 0, ...}
      {132, kDocument, dithers, Make<DitheringPage>},
      // Printer Memory: {kPrinterMemoryPage, kDocument, data.Model->MemoryCards[0].Size != 0, ...}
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
