// Which paper a DEVMODE means: a stock of the printer, a form of the spooler or any size, within
// what the printer can take.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "driver/modeldb/paper/stock_record.h"
#include "platform/types.h"

namespace thermdrv {

struct DriverDevMode;
struct PrinterModel;

struct SpoolerForm {
  std::u16string Name;
  int32_t Width;  // thousandths of a millimetre
  int32_t Height;
};

// Paper number N is the N-th of them.
std::vector<SpoolerForm> EnumSpoolerForms(platform::Handle printer);

// The stock with that place in the list, counted from 1, which then knows its paper number; for any
// other place a paper of the DEVMODE's own size.
StockRecord MakeUserDefinedPaper(std::vector<StockRecord>& stocks, const DriverDevMode* devMode,
                                 int stock);

enum class PaperSource {
  Stock = 0,
  FormOrSize = 1,
  NoModel = 2,      // nothing was changed
  UnknownForm = 3,  // the spooler has no form of that number; the DEVMODE's own size was taken
};

// Writes the paper's size, number and name into the DEVMODE and widens the margins where the print
// head does not reach.
PaperSource ResolvePaperSize(platform::Handle printer, PrinterModel* model, DriverDevMode* devMode);

}  // namespace thermdrv
