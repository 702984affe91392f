// The fields for a printer's network address, and for the login of its web interface.
#pragma once

#include "host/devices/ports/port_panel.h"
#include "model/devices/ports/tcp_port.h"
#include "packages/framework/binder/binder.h"

namespace orv {

class TTcpPanel : public TPortPanel {
 public:
  TTcpPanel(TzelTCPDevicePort& port, bool hasWebInterface);

  void Store() override;

 private:
  bool HasHostName() const { return !FHostName->Value<QString>().trimmed().isEmpty(); }

  TzelTCPDevicePort& FPort;
  TBinder<TzelTCPDevicePort> FBinder;
  TFormField* FAddress;
  TFormField* FHostName;
};

}  // namespace orv
