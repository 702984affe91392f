// The two places that know the printers of this computer.
#pragma once

#include <QStringList>

namespace orv {

// Those that our own drivers print to.
QStringList SpoolerPrinters();

// Those of the system's print service; none when it does not run.
QStringList CupsPrinters();

}  // namespace orv
