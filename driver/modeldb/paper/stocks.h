// The label media that a printer keeps with its settings. The first time, they come from the paper
// file beside the driver's data file.
#pragma once

#include <string>

#include "driver/modeldb/model/printer_model.h"
#include "driver/modeldb/storage/printer_data_change.h"

namespace thermdrv {

// False for driver builds that leave the label media to the user-interface library.
bool StocksEnabled();

// Loads the stocks from the printer's settings; false when one of them cannot be read.
bool LoadStockList(PrinterModel& model);

// Reads stocks from the "PAPER" sections of a text file.
std::vector<StockRecord> ReadStockFile(const std::string& path);

// Adds the stocks to `change`, which replaces all stocks of the printer once it is stored.
void SaveStockRecords(const std::vector<StockRecord>& stocks, PrinterDataChange& change);

// Writes the stocks of a text file into the settings of the model's printer.
void ImportStockRecords(const PrinterModel& model, const std::string& path);

}  // namespace thermdrv
