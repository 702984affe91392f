// The settings of a laser marker: its published properties, and its port.
#pragma once

class QWidget;

namespace orv {

class THostSettings;
class TzelCustomDevice;

// Shows the dialog. It edits the device in place, so there is nothing to cancel. `printSetup` hides
// the port.
void ShowDeviceConfig(QWidget* owner, THostSettings& settings, TzelCustomDevice& device,
                      bool printSetup);

}  // namespace orv
