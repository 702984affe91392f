// The label media that a printer keeps with its settings. The first time, they come from the paper
// file beside the driver's data file.
#pragma once

#include <string>

#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {

// Some drivers leave the media to the user-interface library.
bool StocksEnabled();

// False when a stock that the printer counts cannot be read.
bool LoadStockList(PrinterModel& model);

// Writes the stocks of a text file into the settings of the model's printer.
void ImportStockRecords(const PrinterModel& model, const std::string& path);

}  // namespace thermdrv
