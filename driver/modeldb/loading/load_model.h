// Loads the model of a printer: the built-in description that its driver's data file names, changed
// by the data file itself, by the printer's settings and by the files beside the data file.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "driver/modeldb/model/printer_model.h"
#include "platform/devmode.h"

namespace thermdrv {

// Returns null when the model cannot be loaded. `devMode` may be null. The caller holds the lock
// that lets only one thread load a model.
std::unique_ptr<PrinterModel> LoadPrinterModel(platform::Handle printer,
                                               std::u16string_view dataFilePath,
                                               const platform::DEVMODEW* devMode);

// Loads the model's character tables, date and time formats, commands and fonts. False when one of
// them is incomplete.
bool LoadModelTables(PrinterModel& model, int block, const platform::DEVMODEW* devMode);

// Frees all that the model holds and leaves an empty record.
void FreeModel(PrinterModel& model);

// The command template in a slot; empty when the model has none there.
std::string_view GetEscapeTemplate(const PrinterModel* model, int slot);

// The k-th field, counted from 1, of a list that the model keeps in a command slot: TestPrint for n
// = 0, String1 to String20 for n = 1 to 20.
std::string_view GetModelStringField(const PrinterModel* model, int n, int k);

}  // namespace thermdrv
