// Which paper a DEVMODE means: a stock of the printer, a form of the spooler or any size, within
// what the printer can take.
#pragma once

#include "platform/types.h"

namespace thermdrv {

struct DriverDevMode;
struct PrinterModel;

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
