// Converts between a printer's stocks and paper numbers. A stock's position counts from 1 over all
// stocks, including those that do not fit the printer. Its paper number is the position plus 256.
// Position 0 is the user-defined size.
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

// Returns the stock at a position. If there is none, returns a user-defined stock with the size in
// the DEVMODE.
StockRecord GetStockRecord(const StockList& stocks, const DriverDevMode& devMode, int position);

bool StockFits(const PrinterModel& model, const StockRecord& stock, const DriverDevMode& devMode);

// Returns the stocks that fit the printer, each with its paper number, followed by the user-defined
// one.
StockList EnumFittingStocks(const PrinterModel& model, const DriverDevMode& devMode);

// Returns the position of the stock that the DEVMODE names, or 0 if there is none.
int FindDevModeStock(const StockList& stocks, const DriverDevMode& devMode);
// Returns the position of the DEVMODE's stock, or 0 when it does not fit the printer.
int FindStockIndex(const PrinterModel& model, const DriverDevMode& devMode);

// Writes the stock's size, name and paper number into the DEVMODE.
void ApplyStockToDevMode(const StockList& stocks, DriverDevMode& devMode, int position);
// Writes only the stock's name and paper number into the DEVMODE. If no stock fits the model,
// dmFields marks a user-defined size by width and length alone.
void SetDevModeStock(const PrinterModel& model, DriverDevMode& devMode, int position);

// The printer's stored default settings refer to their stock by position. Call this after replacing
// the list of stocks: it finds the stock again by name, or else keeps its size as a user-defined
// one. Returns an error code.
uint32_t FollowDefaultStock(platform::Handle printer, const StockList& stocks);

}  // namespace thermui
