// The list of our printers on the USB, which follows plugging and unplugging.
#pragma once

#include "host/devices/ports/port_panel.h"
#include "host/devices/usb/component_usb.h"

class QTreeWidget;

namespace orv {

class TzelUSBDevicePort;

class TUsbPanel : public TPortPanel {
 public:
  explicit TUsbPanel(TzelUSBDevicePort& port);

  // Does not change the port if no printer is selected.
  void Store() override;

 private:
  void WarnOfMissingPorts() override;
  void ListPrinters(const QString& portToSelect);
  const TUSBPrintersInfo* Selected() const;

  TzelUSBDevicePort& FPort;
  TComponentUSB FUSB;
  TPrinterInfoList FPrinters;
  QTreeWidget* FList;
};

}  // namespace orv
