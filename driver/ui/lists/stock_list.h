// The stocks of a printer as papers. A stock's position counts from 1 over all stocks, fitting or
// not, and its paper number is 256 more; position 0 is the user-defined size.
#pragma once

#include <string>
#include <vector>

#include "driver/modeldb/paper/stocks.h"
#include "driver/ui/printer/model_loading.h"
#include "driver/ui/printer/printer_values.h"

namespace thermui {

using StockList = std::vector<StockRecord>;

inline constexpr size_t kLongestFormName = 31;

std::u16string StockName(const StockRecord& stock);

// A position without a stock gives a user-defined one of the DEVMODE's size.
StockRecord GetStockRecord(const StockList& stocks, const DriverDevMode& devMode, int position);

bool StockFits(const PrinterModel& model, const StockRecord& stock, const DriverDevMode& devMode);

// Those that fit, each with its paper number, and then the user-defined one.
StockList EnumFittingStocks(const PrinterModel& model, const DriverDevMode& devMode);

// The position of the DEVMODE's paper.
int FindDevModeStock(const StockList& stocks, const DriverDevMode& devMode);
// The same, but 0 for a stock that does not fit.
int FindStockIndex(const PrinterModel& model, const DriverDevMode& devMode);

// Writes the stock's size, name and paper number.
void ApplyStockToDevMode(const StockList& stocks, DriverDevMode& devMode, int position);
// Only name and number. Where no stock fits the model, a user-defined size is marked as size alone.
void SetDevModeStock(const PrinterModel& model, DriverDevMode& devMode, int position);

// The printer's stored defaults know their stock by its position. After the list was replaced, this
// finds it again by name, or else keeps its size as a user-defined one. Returns a result code.
uint32_t FollowDefaultStock(platform::Handle printer, const StockList& stocks);

}  // namespace thermui
