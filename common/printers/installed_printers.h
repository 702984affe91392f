// The two places that know the printers of this computer.
#pragma once

#include <QStringList>

namespace orv {

// Returns the printers that use our own drivers.
QStringList SpoolerPrinters();

// Returns the print queues of CUPS. The result is empty if CUPS is not running.
QStringList CupsPrinters();

}  // namespace orv
