// Selects the kind of a device's port and shows the fields for it. The list contains the kinds that
// the device's model supports and for which there is a plug-in. Selecting another kind immediately
// creates a new port for the device.
#pragma once

#include <functional>

#include "host/devices/ports/port_panel.h"

class QComboBox;
class QVBoxLayout;

namespace orv {

class TPictureView;
class TzelCustomDevice;
class TzelCustomDevicePort;

class TPortPage : public QWidget {
 public:
  // Makes the panel with a port's fields; null for a port without fields. Its exceptions are shown
  // to the user.
  using TPanelMaker = std::function<TPortPanel*(TzelCustomDevicePort&)>;

  // If the device has a port of another kind, it gets a port of the first kind in the list.
  // `caption` is the translation key for the label of the list.
  TPortPage(TzelCustomDevice& device, const char* caption, TPanelMaker makePanel);

  // Returns the layout below the port's fields, to which the owner can add its own controls.
  QVBoxLayout& Footer() const { return *FFooter; }
  // The panel with the port's fields; null for a port without fields.
  TPortPanel* Panel() const { return FPanel; }
  void Store();

  // Called after the user has chosen another kind of port.
  std::function<void()> OnPortChanged;

 private:
  void ListKinds();
  void UseChosenKind();

  TzelCustomDevice& FDevice;
  TPanelMaker FMakePanel;
  QComboBox* FKinds;
  TPictureView* FPicture;
  QVBoxLayout* FPanelPlace;
  QVBoxLayout* FFooter;
  TPortPanel* FPanel = nullptr;
};

}  // namespace orv
