// Takes over the settings that an application or the spooler hands to the driver.
#pragma once

#include "platform/devmode.h"
#include "platform/types.h"

namespace thermdrv {

struct PrinterModel;

// Changes nothing unless both are whole DEVMODEs and the first one is of this build. Of a foreign
// one only the public fields that it marks are taken; a private part comes from an own one alone.
// What the model decides (resolution, language, protocol) never comes from outside.
void MergeDevMode(platform::DEVMODEW& devMode, const platform::DEVMODEW& incoming,
                  platform::Handle printer, PrinterModel* model);

}  // namespace thermdrv
