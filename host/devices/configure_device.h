// Opens the configuration dialog for a device. This is the dialog for our own printers, for lasers,
// or that of the printer's driver.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class THostSettings;
class TzelCustomDevice;

// Shows the dialog. `printSetup` hides the settings of the workstation, such as the port. If a
// stored setting has changed, the device's OnParamChanged is called. Errors are displayed.
void ConfigureDevice(QWidget* owner, THostSettings& settings, TzelCustomDevice& device,
                     bool printSetup);

}  // namespace orv
