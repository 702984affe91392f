// Stocks as forms of the spooler, so that applications can choose them by name.
#pragma once

#include "driver/ui/lists/stock_list.h"

namespace thermui {

// Does nothing once a printer's stocks have been registered.
void RegisterStockForms(platform::Handle printer, const StockList& stocks);

// Older drivers registered stocks as the user's forms; they become the printer's.
void UpgradeStockForms(platform::Handle printer, const StockList& stocks);

}  // namespace thermui
