// What the dialogs around printing have in common.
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

  // After the switches have changed.
  void ShowSwitches();
  QCheckBox& BoxOf(const TSwitch& value) const { return *FBoxes.at(&value); }

 signals:
  // The switch has its new value.
  void Clicked();

 private:
  std::map<const TSwitch*, QCheckBox*> FBoxes;
};

// From 1 up.
QSpinBox* NewCountEdit(const char* name, int maximum);
// White on red, hidden at first.
QLabel* NewWarning(const char* name);

// The native devices of the document configure those of the same name and kind, whose connection
// and status are their own.
void MergeDocDevicesConfig(const TzelDevices& documentDevices, TzelDevices& devices);
// Gives the list's device of the same name and kind that configuration. False when there is none.
bool CopyConfigTo(const TzelDevices& devices, const TzelCustomDevice& source);
// Null for none.
TzelDevices::TDevicePtr Shared(const TzelDevices& devices, const TzelCustomDevice* device);

}  // namespace orv
