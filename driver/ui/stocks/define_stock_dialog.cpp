#include "driver/ui/stocks/define_stock_dialog.h"

#include "base/fixed_text.h"
#include "base/one_of.h"
#include "base/scope_guard.h"
#include "driver/ui/family_lists/stock_media.h"
#include "driver/ui/frame/item_name.h"
#include "driver/ui/frame/length_fields.h"
#include "driver/ui/frame/page.h"
#include "driver/ui/lists/stock_list.h"
#include "driver/ui/stocks/label_fields.h"

namespace thermui {
namespace {

constexpr int kPlainTemplate = 115, kMediaTemplate = 116;
constexpr int kName = 1101;

class DefineStockDialog : public Page {
 public:
  DefineStockDialog(PageData& data, int index, int shown)
      : Page(data, StocksCarryMedia(data) ? kMediaTemplate : kPlainTemplate, kPlainTemplate),
        FIndex(index),
        FShown(shown) {}

 private:
  LabelFields Fields() const { return {Controls(), Data()}; }

  void Init() override {
    Fields().FillDarknessSpeedCombos();
    Fields().ShowStock(FShown + 1, false);
    for (const int unit : {1113, 1116, 118, 127, 141})
      SetDlgItemUnitName(Controls(), unit, DevMode());
    UpdateStockMediaControls(Controls(), Data(), FShown + 1, false);
    if (StocksCarryMedia(Data())) EnableMediaLengths(Controls(), Data());
    Controls().LimitText(kName, kLongestFormName);
    if (FShown >= 0) Controls().SetText(kName, StockName(Model().Stocks[FShown]));
    Controls().Focus(kName);
    Controls().Enable(kOk, CanChangePrinterData(Data().Printer));
  }

  void OnCommand(int control, Notification notification) override {
    if (notification == Notification::FocusLost) Fields().OnFocusLost(control, Reserve::Always);
    if (base::IsOneOf(control, 153, 130, 107, 152)) EnableMediaLengths(Controls(), Data());
  }

  bool Accept() override {
    Fields().FitMarginsToPrintable();
    const std::string name = ReadItemName(Controls(), kName, kLongestFormName);
    StockList& stocks = Model().Stocks;
    const auto nameOf = [](const StockRecord& stock) { return base::TextOf(stock.Name); };
    if (name.empty() || IsNameTaken(stocks, FIndex, name, nameOf)) {
      ShowError(name.empty() ? 233 : 234);
      Controls().Focus(kName);
      return false;
    }
    Store(FIndex < 0 ? stocks.emplace_back() : stocks[FIndex], name);
    return true;
  }

  void Store(StockRecord& stock, const std::string& name) const {
    const auto word = [&](int param) { return static_cast<uint16_t>(Param(param)); };
    Fields().ReadSizes();
    base::SetText(stock.Name, name);
    stock.ID = stock.Kind = stock.Sensor = stock.Unit = 0;
    stock.Flags = 0;
    stock.Size = sizeof stock;
    stock.Darkness = static_cast<uint16_t>(Fields().SelectedValue(LabelFields::kDarkness));
    stock.Speed = static_cast<uint16_t>(Fields().SelectedValue(LabelFields::kSpeed));
    stock.Width = word("PageWidth"_param);
    stock.Height = word("PageHeight"_param);
    stock.MarginLeft = word("LeftMargin"_param);
    stock.MarginTop = word("TopMargin"_param);
    stock.MarginRight = word("RightMargin"_param);
    stock.MarginBottom = word("BottomMargin"_param);
    if (StocksCarryMedia(Data())) ReadStockMedia(Controls(), Data(), stock);
  }

  const int FIndex;
  const int FShown;
};

}  // namespace

bool DefineStock(PageData& data, Window& owner, int index, int shown) {
  // The length fields work on the DEVMODE.
  const base::ScopeGuard restore([&data, before = data.DevMode] { data.DevMode = before; });
  return DefineStockDialog(data, index, shown).ShowModal(owner) == kOk;
}

}  // namespace thermui
