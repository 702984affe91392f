// The settings of one of our printers: printing, machine, pictures, port and peripheral.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class THostSettings;
class TzelDirectPrinterDevice;

// Only OK changes the printer, and fires none of its events. `printSetup` is for a document's
// printer: its port cannot be reached. Throws when the catalogue cannot be read.
TModalResult ShowNativePrinterSetup(QWidget* owner, THostSettings& settings,
                                    TzelDirectPrinterDevice& printer, bool printSetup);

}  // namespace orv
