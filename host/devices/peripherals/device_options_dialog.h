// The dialog for the peripheral of a laser marker.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class TzelCustomDevice;

// Only OK changes the device. Throws when the catalogue cannot be read.
TModalResult ShowDeviceOptions(QWidget* owner, TzelIniFile* storage, TzelCustomDevice& device);

}  // namespace orv
