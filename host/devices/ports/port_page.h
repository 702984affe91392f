// Chooses the kind of a device's port among those that its model allows and a plug-in serves, and
// shows that port's fields. A choice gives the device a new port at once.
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

  // A device whose port is of no listed kind gets a port of the first kind. `caption` is the
  // translation key of the list's label.
  TPortPage(TzelCustomDevice& device, const char* caption, TPanelMaker makePanel);

  // The layout below the port's fields, for the owner's own controls.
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
