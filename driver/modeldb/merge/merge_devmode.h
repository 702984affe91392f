// Merges the DEVMODE that an application or the spooler passes in into the driver's settings.
#pragma once

#include "platform/devmode.h"
#include "platform/types.h"

namespace thermdrv {

struct PrinterModel;

// Copies settings from `incoming` into `devMode`. Does nothing unless `devMode` is of this build
// and `incoming` has the current version and size of the public part. From another driver's
// DEVMODE, takes only the public fields that dmFields marks. Resolution, family and protocol are
// the model's and are never taken from `incoming`.
void MergeDevMode(platform::DEVMODEW& devMode, const platform::DEVMODEW& incoming,
                  platform::Handle printer, PrinterModel* model);

}  // namespace thermdrv
