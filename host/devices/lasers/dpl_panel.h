// A diode-pumped laser's port: USB, or a serial and a parallel port.
#pragma once

#include "host/devices/ports/port_panel.h"
#include "model/devices/ports/laser_ports.h"
#include "packages/framework/binder/binder.h"

namespace orv {

class TDiodeLaserPanel : public TPortPanel {
 public:
  explicit TDiodeLaserPanel(TzelDPLPort& port);

  void Store() override;

 private:
  void FollowUsb();

  TzelDPLPort& FPort;
  TBinder<TzelDPLPort> FBinder;
  TFormField* FUsb;
  QWidget* FOlderPorts;
};

}  // namespace orv
