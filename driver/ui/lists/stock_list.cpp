#include "driver/ui/lists/stock_list.h"

#include <algorithm>
#include <cstring>

#include "base/fixed_text.h"
#include "base/text.h"
#include "driver/modeldb/devmode/device_params.h"
#include "driver/ui/printer/label_limits.h"
#include "platform/names.h"

namespace thermui {
namespace {

using namespace platform;

constexpr uint32_t kPaperFields = DM_PAPERSIZE | DM_PAPERLENGTH | DM_PAPERWIDTH | DM_FORMNAME;

bool HasPosition(const StockList& stocks, int position) {
  return position >= 1 && position <= std::ssize(stocks);
}

void NamePaper(DriverDevMode& devMode, const StockRecord& stock) {
  base::SetText(devMode.Public.dmFormName, StockName(stock));
  devMode.Public.dmPaperSize = static_cast<int16_t>(stock.ID);
  devMode.Public.dmFields |= kPaperFields;
}

}  // namespace

std::u16string StockName(const StockRecord& stock) {
  return base::DecodeBytes(base::TextOf(stock.Name));
}

StockRecord GetStockRecord(const StockList& stocks, const DriverDevMode& devMode, int position) {
  StockRecord stock;
  if (HasPosition(stocks, position)) {
    stock = stocks[position - 1];
    stock.ID = static_cast<uint16_t>(kUserDefinedPaper + position);
    return stock;
  }
  base::SetText(stock.Name, kUserDefinedName);
  stock.ID = kUserDefinedPaper;
  stock.Width = stock.PrintWidth = devMode.Public.dmPaperWidth;
  stock.Height = stock.PrintHeight = devMode.Public.dmPaperLength;
  return stock;
}

bool StockFits(const PrinterModel& model, const StockRecord& stock, const DriverDevMode& devMode) {
  return stock.Width <= MaxLabelWidth(model, devMode) &&
         stock.Height <= MaxLabelLength(model, devMode);
}

StockList EnumFittingStocks(const PrinterModel& model, const DriverDevMode& devMode) {
  StockList papers;
  for (int position = 1; HasPosition(model.Stocks, position); ++position)
    if (StockFits(model, model.Stocks[position - 1], devMode))
      papers.push_back(GetStockRecord(model.Stocks, devMode, position));
  papers.push_back(GetStockRecord(model.Stocks, devMode, 0));
  return papers;
}

int FindDevModeStock(const StockList& stocks, const DriverDevMode& devMode) {
  const DEVMODEW& common = devMode.Public;
  const int numbered = common.dmFields & DM_PAPERSIZE ? common.dmPaperSize - kUserDefinedPaper : -1;
  if (!(common.dmFields & DM_FORMNAME)) return HasPosition(stocks, numbered) ? numbered : 0;
  const auto isNamed = [&](int position) {
    return SameName(
        StockName(GetStockRecord(stocks, devMode, position)).substr(0, kLongestFormName),
        base::TextOf(common.dmFormName));
  };
  // The DEVMODE contains only the beginning of a long name. If several names begin in the same way,
  // the paper number decides.
  if (HasPosition(stocks, numbered) && isNamed(numbered)) return numbered;
  for (int position = 0; position <= std::ssize(stocks); ++position)
    if (isNamed(position)) return position;
  return 0;
}

int FindStockIndex(const PrinterModel& model, const DriverDevMode& devMode) {
  const int position = FindDevModeStock(model.Stocks, devMode);
  return position > 0 && StockFits(model, model.Stocks[position - 1], devMode) ? position : 0;
}

void ApplyStockToDevMode(const StockList& stocks, DriverDevMode& devMode, int position) {
  const StockRecord stock = GetStockRecord(stocks, devMode, position);
  SetDevModeParam(devMode, "PageWidth"_param, stock.Width);
  SetDevModeParam(devMode, "PageHeight"_param, stock.Height);
  NamePaper(devMode, stock);
}

void SetDevModeStock(const PrinterModel& model, DriverDevMode& devMode, int position) {
  NamePaper(devMode, GetStockRecord(model.Stocks, devMode, position));
  const auto fits = [&](const StockRecord& stock) { return StockFits(model, stock, devMode); };
  if (position == 0 && std::ranges::none_of(model.Stocks, fits))
    devMode.Public.dmFields &= ~(DM_PAPERSIZE | DM_FORMNAME);
}

uint32_t FollowDefaultStock(platform::Handle printer, const StockList& stocks) {
  const std::optional<PrinterInfo2> info = GetPrinterInfo2(printer);
  if (!info || !AsFullPrivateDevMode(info->Defaults.data())) return ERROR_SUCCESS;
  DriverDevMode defaults{};
  std::memcpy(&defaults, info->Defaults.data(), kDriverDevModeSize);
  const int before = defaults.Public.dmPaperSize - kUserDefinedPaper;
  const int now = FindDevModeStock(stocks, defaults);
  if (before <= 0 || now == before) return ERROR_SUCCESS;
  NamePaper(defaults, GetStockRecord(stocks, defaults, now));
  StampDevModeChecksum(defaults.Public);
  return SetPrinterW(printer, {.pDevMode = &defaults.Public}) ? ERROR_SUCCESS : GetLastError();
}

}  // namespace thermui
