// Registers stocks as forms of the spooler, so that applications can choose them by name.
#pragma once

#include "driver/ui/lists/stock_list.h"

namespace thermui {

// Registers the stocks; does nothing when this has been done for the printer before.
void RegisterStockForms(platform::Handle printer, const StockList& stocks);

// Converts the forms of older drivers, which were registered as the user's, to forms of the
// printer.
void UpgradeStockForms(platform::Handle printer, const StockList& stocks);

}  // namespace thermui
