// The two places that know the printers of this computer.
#pragma once

#include <QStringList>

namespace orv {

// The printers that our own drivers print to.
QStringList SpoolerPrinters();

// The print queues of CUPS; none when it does not run.
QStringList CupsPrinters();

}  // namespace orv
