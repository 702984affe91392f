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
  // Null for a kind without fields. The user is shown what it throws.
  using TPanelMaker = std::function<TPortPanel*(TzelCustomDevicePort&)>;

  // A device without a port of those kinds gets one of the first. `caption` is the key of the
  // list's label.
  TPortPage(TzelCustomDevice& device, const char* caption, TPanelMaker makePanel);

  // Below the port's fields.
  QVBoxLayout& Footer() const { return *FFooter; }
  // Null for none.
  TPortPanel* Panel() const { return FPanel; }
  void Store();

  // After the user has chosen another kind.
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
