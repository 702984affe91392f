// Finds the paper that a DEVMODE names (a stock of the printer, a form of the spooler or a custom
// size) and limits it to what the printer can take.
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

// Writes the paper's size, number and name into the DEVMODE, and widens the margins to cover the
// area that the print head cannot reach.
PaperSource ResolvePaperSize(platform::Handle printer, PrinterModel* model, DriverDevMode* devMode);

}  // namespace thermdrv
