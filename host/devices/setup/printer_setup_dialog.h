// The settings of one of our printers: printing, machine, pictures, port and peripheral.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class THostSettings;
class TzelDirectPrinterDevice;

// Only OK changes the printer, and that fires none of its events. `printSetup` means that the
// printer is a document's copy, whose port cannot be changed. Throws when the catalogue cannot be
// read.
TModalResult ShowNativePrinterSetup(QWidget* owner, THostSettings& settings,
                                    TzelDirectPrinterDevice& printer, bool printSetup);

}  // namespace orv
