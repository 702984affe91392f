// Controls and functions that the dialogs around printing share.
#pragma once

#include <QCheckBox>

#include "host/print_dialogs/parts/print_options.h"
#include "model/devices/list/devices.h"

class QLabel;
class QSpinBox;

namespace orv {

// Check boxes in two columns, each for a switch that outlives the group.
class TCheckGroup : public QWidget {
  Q_OBJECT

 public:
  struct TItem {
    const char* Caption;
    TSwitch& Switch;
  };

  explicit TCheckGroup(std::initializer_list<TItem> items);

  // Updates the check boxes. Must be called after changing the switches.
  void ShowSwitches();
  QCheckBox& BoxOf(const TSwitch& value) const { return *FBoxes.at(&value); }

 signals:
  // The user has clicked a check box, and its switch has the new value.
  void Clicked();

 private:
  std::map<const TSwitch*, QCheckBox*> FBoxes;
};

// Makes a field for a number from 1 to `maximum`.
QSpinBox* NewCountEdit(const char* name, int maximum);
// Makes a warning text in white on red, which is hidden at first.
QLabel* NewWarning(const char* name);

// Copies the settings of the document's native devices to the devices in `devices` with the same
// name and model. The connection and status of these devices do not change.
void MergeDocDevicesConfig(const TzelDevices& documentDevices, TzelDevices& devices);
// Copies the settings of `source` to the device in the list with the same name and model. Returns
// false if there is none.
bool CopyConfigTo(TzelDevices& devices, const TzelCustomDevice& source);
// Reports to the label of these devices that their settings have changed, so that it is saved.
void ReportSettings(TzelDevices& devices);
// The list's shared pointer to `device`; null when the list lacks it.
TzelDevices::TDevicePtr Shared(const TzelDevices& devices, const TzelCustomDevice* device);

}  // namespace orv
