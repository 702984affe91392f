// Loads the model of a printer: the built-in description that its driver's data file names, changed
// by the file itself, by the printer's own settings and by what lies beside the file.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "driver/modeldb/model/printer_model.h"
#include "platform/devmode.h"

namespace thermdrv {

// Null when the model cannot be loaded. The DEVMODE is the caller's and may be missing. Runs under
// the driver's model-loading lock.
std::unique_ptr<PrinterModel> LoadPrinterModel(platform::Handle printer,
                                               std::u16string_view dataFilePath,
                                               const platform::DEVMODEW* devMode);

// Character tables, pictures, commands and fonts. False when one of them is incomplete.
bool LoadModelTables(PrinterModel& model, int block, const platform::DEVMODEW* devMode);

// Empties the record.
void FreeModel(PrinterModel& model);

// The text of a command slot; empty when there is none.
std::string_view GetEscapeTemplate(const PrinterModel* model, int slot);

// The k-th field, counted from 1, of the list text n: 0 the test print, 1 to 20 String1 to
// String20.
std::string_view GetModelStringField(const PrinterModel* model, int n, int k);

}  // namespace thermdrv
