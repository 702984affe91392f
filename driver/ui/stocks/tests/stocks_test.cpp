#include "base/fixed_text.h"
#include "driver/ui/lists/stock_list.h"
#include "driver/ui/testing/test_printer.h"
#include "platform/driver_ui.h"

namespace thermui::testing {
namespace {

// Gives the printer some stocks. The first one is too wide for it.
void GiveStocks(TestPrinter& printer) {
  StockList stocks;
  for (const auto& [name, width] : {std::pair{"Wide", 2000}, {"A", 400}, {"B", 500}, {"C", 600}}) {
    base::SetText(stocks.emplace_back().Name, name);
    stocks.back().Width = static_cast<uint16_t>(width);
    stocks.back().Height = 300;
  }
  PrinterDataChange change;
  SaveStockRecords(stocks, change);
  ASSERT_EQ(change.Store(printer.Handle()), 0u);
}

}  // namespace

TEST(Stocks, APaperNumberCountsTheStocksThatDoNotFitToo) {
  TestPrinter printer;
  GiveStocks(printer);
  printer.DocumentSheet([](WindowDriver& sheet) {
    EXPECT_EQ(sheet.Items(134), (QStringList{"User defined", "A", "B", "C"}));
    sheet.Choose(134, "B");
    EXPECT_FALSE(sheet.IsEnabled(108) || sheet.IsEnabled(104));
    sheet.TurnTo(kStocksPage);
    EXPECT_EQ(sheet.Text(105), "Wide - Invalid stock");
  });
  printer.DocumentSheet([](WindowDriver& sheet) { EXPECT_EQ(sheet.Text(134), "B"); });
  EXPECT_EQ(printer.DevMode.Public.dmPaperSize, 259);
  EXPECT_EQ(printer.Param("PageWidth"_param), 500);
  uint16_t papers[4];
  ASSERT_EQ(DeviceCapabilitiesW(printer.Handle(), platform::DC_PAPERS, papers, sizeof papers), 4);
  EXPECT_EQ(std::vector(papers, papers + 4), (std::vector<uint16_t>{258, 259, 260, 256}));
}

TEST(Stocks, DeletingAnEarlierOneKeepsTheChosenOneAndThePrintersDefault) {
  TestPrinter printer;
  GiveStocks(printer);
  printer.DocumentSheet([](WindowDriver& sheet) { sheet.Choose(134, "B"); });
  ASSERT_TRUE(platform::SetPrinterW(printer.Handle(), {.pDevMode = &printer.DevMode.Public}));
  printer.DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(kStocksPage);
    sheet.Choose(105, "A");
    sheet.Click(103);
    EXPECT_EQ(printer.Model()->Stocks.size(), 4u);
    sheet.TurnTo(kOptionsPage);
    EXPECT_EQ(printer.Model()->Stocks.size(), 3u);
    EXPECT_EQ(sheet.Text(134), "B");
  });
  DriverDevMode defaults;
  DocumentPropertiesW(nullptr, printer.Handle(), &defaults.Public, sizeof defaults, nullptr,
                      platform::DM_OUT_BUFFER);
  for (const DriverDevMode& devMode : {printer.DevMode, defaults}) {
    EXPECT_EQ(devMode.Public.dmPaperSize, 258);
    EXPECT_EQ(devMode.Public.dmPaperWidth, 500);
  }
}

TEST(Stocks, ANewOneNeedsAFreeNameAndLeavesTheDocumentAlone) {
  TestPrinter printer;
  GiveStocks(printer);
  const Script define = [](WindowDriver& dialog) {
    dialog.Type(1101, " ");
    dialog.Click(kOk, {ExpectMessage("Please enter stock name")});
    dialog.Type(1101, "a ");
    dialog.Click(kOk, {ExpectMessage("Stock name already used")});
    dialog.Type(1101, "Größe 2");
    dialog.Type(108, "110");
    dialog.Choose(104, "-4");
    dialog.Click(kOk);
  };
  printer.DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(kStocksPage);
    sheet.Choose(105, "C");
    sheet.Click(101, {define});
    EXPECT_EQ(sheet.Text(111), "Größe 2");
  });
  EXPECT_EQ(printer.Param("PageWidth"_param), 1040);
  printer.DocumentSheet([](WindowDriver& sheet) { sheet.Choose(134, "Größe 2"); });
  EXPECT_EQ(printer.Param("PageWidth"_param), 1100);
  EXPECT_EQ(printer.Param("PageHeight"_param), 300);
  EXPECT_EQ(printer.Param("LeftMargin"_param), 30);
  EXPECT_EQ(printer.Param("Darkness"_param), -4);
}

TEST(Stocks, CarryTheMediaInFamily236) {
  TestPrinter printer(Family(236, {{"Defaults", "PrintMode", "3"}, {"Defaults", "Unit1", "25"}}));
  GiveStocks(printer);
  printer.DeviceSheet([](WindowDriver& sheet) {
    sheet.TurnTo(kStocksPage);
    sheet.Choose(105, "A");
    sheet.Click(104, {[](WindowDriver& dialog) {
                  EXPECT_FALSE(dialog.IsEnabled(150));
                  dialog.Click(107);
                  dialog.Type(150, "0.4");
                  dialog.Type(131, "-0.1");
                  dialog.Photograph("116");
                  dialog.Click(kOk);
                }});
  });
  const StockRecord stock = printer.Model()->Stocks[1];
  EXPECT_EQ(stock.PaperType, 2);
  EXPECT_EQ(stock.RegOffset, 40);
  EXPECT_EQ(static_cast<int16_t>(stock.GapOffset), -10);
}

}  // namespace thermui::testing
