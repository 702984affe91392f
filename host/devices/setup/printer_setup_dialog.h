// The dialog with the settings of one of our own printers: printing, machine, pictures, port and
// peripheral.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class THostSettings;
class TzelDirectPrinterDevice;

// Shows the dialog. Only OK changes the printer, without triggering its events. `printSetup` means
// that the printer is the copy of a document, whose port cannot be changed. Throws an exception if
// the catalogue cannot be read.
TModalResult ShowNativePrinterSetup(QWidget* owner, THostSettings& settings,
                                    TzelDirectPrinterDevice& printer, bool printSetup);

}  // namespace orv
