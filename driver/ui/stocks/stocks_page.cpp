#include "driver/ui/stocks/stocks_page.h"

#include "driver/ui/lists/stock_list.h"
#include "driver/ui/stocks/define_stock_dialog.h"

namespace thermui {

uint32_t SaveModifiedStocks(PageData& data) {
  if (!data.StocksModified) return platform::ERROR_SUCCESS;
  PrinterDataChange change;
  SaveStockRecords(data.Model->Stocks, change);
  const uint32_t result = change.Store(data.Printer);
  if (result != platform::ERROR_SUCCESS) return result;
  data.StocksModified = false;
  return FollowDefaultStock(data.Printer, data.Model->Stocks);
}

std::u16string StocksPage::NameOf(int index) const {
  const std::u16string name = StockName(Model().Stocks[index]);
  return Fits(index) ? name : FillIn(u"%s - %s", {name, Translate("Invalid stock")});
}

std::u16string StocksPage::DescriptionOf(int index) const {
  const std::u16string name = StockName(Model().Stocks[index]);
  return Fits(index) ? name
                     : FillIn(u"%s\n%s %s", {name, Translate("Invalid stock"),
                                             Translate("(check stock dimensions)")});
}

bool StocksPage::Define(int index) {
  if (!DefineStock(Data(), Controls(), index, Current())) return false;
  ListChanged();
  return true;
}

void StocksPage::Remove(int index) {
  Model().Stocks.erase(Model().Stocks.begin() + index);
  int& chosen = Data().StockIndex;
  if (chosen == index + 1) chosen = 0;
  if (chosen > index + 1) --chosen;
  ListChanged();
}

bool StocksPage::Fits(int index) const {
  return StockFits(Model(), Model().Stocks[index], DevMode());
}

void StocksPage::ListChanged() {
  Data().StocksModified = true;
  ApplyStockToDevMode(Model().Stocks, DevMode(), Data().StockIndex);
  Data().Send(kOptionsPage, kStocksChanged);
}

}  // namespace thermui
