// Opens the dialog that fits a device: that of our printers, of lasers, or the driver's own.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class THostSettings;
class TzelCustomDevice;

// `printSetup` hides what belongs to the workstation, such as the port. The device's OnParamChanged
// fires when anything that it stores has changed. The user is shown what goes wrong.
void ConfigureDevice(QWidget* owner, THostSettings& settings, TzelCustomDevice& device,
                     bool printSetup);

}  // namespace orv
