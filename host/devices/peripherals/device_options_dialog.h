// The dialog for the peripheral of a laser marker.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class TzelCustomDevice;

// Shows the dialog. Only OK changes the device. Throws an exception if the catalogue cannot be
// read.
TModalResult ShowDeviceOptions(QWidget* owner, TzelIniFile* storage, TzelCustomDevice& device);

}  // namespace orv
