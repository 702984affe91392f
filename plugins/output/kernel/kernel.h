// The communication kernel of the directly driven printers. It creates a printer in the platform's
// spooler for each of the host's devices, and keeps the status of the devices up to date. The
// spooler sends the data.
#pragma once

#include <QTimer>
#include <map>

#include "packages/framework/plugins/output_plugins.h"
#include "plugins/output/kernel/device_link.h"

namespace orv {

class TzelQuillanCommKernel : public TzelCommKernelPluginBaseClass {
  Q_OBJECT
  // How often a printer is asked for its status, in milliseconds. A property, so that tests can
  // shorten it without linking this package.
  Q_PROPERTY(int StatusInterval MEMBER FStatusInterval)

 public:
  TzelQuillanCommKernel();

  void RegisterServices() override;
  void UnRegisterServices() override;
  void Init(IZelHostAppInterface& hostApp) override;
  void DestroyModule() override;

  void NewQueueEntry() override;

  void DevicesLoaded() override;
  void DeviceAdded(TzelCustomDevice&) override { FollowDevicesSoon(); }
  void DeviceChanged(TzelCustomDevice&) override { FollowDevicesSoon(); }
  void DeviceRemoving(TzelCustomDevice& device) override;

 private:
  void FollowDevices();
  // Calls FollowDevices from the event loop, because a new device is reported before its settings
  // are complete.
  void FollowDevicesSoon();
  TDeviceLink& LinkOf(const std::shared_ptr<TzelDirectPrinterDevice>& device);
  void DeleteUnusedPrinters();

  std::map<TDeviceID, TDeviceLink> FLinks;
  bool FHasUnusedPrinters = false;
  int FStatusInterval = 2000;
  QTimer FTimer;
};

}  // namespace orv
