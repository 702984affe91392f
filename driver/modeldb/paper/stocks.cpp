#include "driver/modeldb/paper/stocks.h"

#include "base/fixed_text.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/database/model_section.h"
#include "driver/modeldb/storage/companion_files.h"
#include "driver/modeldb/storage/printer_data.h"
#include "driver/modeldb/text/ini_reader.h"

namespace thermdrv {
namespace {

StockRecord ReadStock(const ModelSection& section, const std::string& name) {
  const auto word = [&](std::string_view key) {
    return static_cast<uint16_t>(section.Number(key));
  };
  StockRecord stock;
  base::SetText(stock.Name, name);
  stock.ID = word("ID");
  stock.Darkness = word("Darkness");
  stock.Speed = word("Speed");
  stock.Sensor = word("Sensor");
  stock.Unit = word("Unit");
  stock.Width = word("Width");
  stock.Height = word("Height");
  stock.Gap = word("Gap");
  stock.Mark = word("Mark");
  stock.MarginLeft = word("MarginLeft");
  stock.MarginTop = word("MarginTop");
  stock.MarginRight = word("MarginRight");
  stock.MarginBottom = word("MarginBottom");
  stock.PrintWidth = word("PrintWidth");
  stock.PrintHeight = word("PrintHeight");
  stock.Flags = section.Number("Flags", -1);
  stock.PaperType = word("PaperType");
  stock.GapOffset = word("GapOffset");
  stock.RegOffset = word("RegOffset");
  stock.Size = static_cast<int16_t>(section.Number("Size"));
  return stock;
}

}  // namespace

bool StocksEnabled() {
  const int32_t mode = GetInstallNumber(103);
  return mode == 0 || mode == 2;
}

bool LoadStockList(PrinterModel& model) {
  const auto readCount = [&] { return ReadPrinterNumber(model.Printer, kPapersKey, "StockNum"); };
  std::optional<uint32_t> count = readCount();
  if (!count) {
    ImportStockRecords(model, MakePaperFilePath(model.DataFilePath));
    count = readCount();
  }
  model.Stocks.clear();
  for (uint32_t i = 0; i < count.value_or(0); ++i) {
    StockRecord stock;
    const std::string key = kPapersKey + std::to_string(i);
    if (!ReadPrinterRecord(model.Printer, key, "Data", &stock, sizeof stock)) return false;
    model.Stocks.push_back(stock);
  }
  return true;
}

std::vector<StockRecord> ReadStockFile(const std::string& path) {
  constexpr size_t kLongestName = 255;
  FreeIniCache();
  std::vector<StockRecord> stocks;
  for (;;) {
    const ModelSection section(path, "PAPER" + std::to_string(stocks.size()));
    const std::string name = section.Text("Name", kLongestName);
    if (name.empty()) return stocks;
    stocks.push_back(ReadStock(section, name));
  }
}

void SaveStockRecords(const std::vector<StockRecord>& stocks, PrinterDataChange& change) {
  constexpr size_t kPadding = offsetof(StockRecord, RegOffset) + sizeof(StockRecord::RegOffset);
  change.DeleteKey(kPapersKey);
  for (size_t i = 0; i < stocks.size(); ++i) {
    std::string bytes(reinterpret_cast<const char*>(&stocks[i]), sizeof(StockRecord));
    std::fill(&bytes[kPadding], &bytes[offsetof(StockRecord, Size)], '\0');
    change.SetRecord(kPapersKey + std::to_string(i), "Data", bytes.data(), bytes.size());
  }
  change.SetNumber(kPapersKey, "StockNum", static_cast<int32_t>(stocks.size()));
}

void ImportStockRecords(const PrinterModel& model, const std::string& path) {
  PrinterDataChange change;
  SaveStockRecords(ReadStockFile(path), change);
  change.Store(model.Printer);
}

}  // namespace thermdrv
