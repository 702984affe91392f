// What the kernel keeps for one native device: its printer in the platform's spooler, and the
// thread that asks for its status. That thread never touches the device.
#pragma once

#include <functional>

#include "model/devices/printer/direct_printer.h"
#include "platform/direct_printers.h"
#include "plugins/output/kernel/device_port.h"
#include "plugins/output/shared/poller.h"

namespace orv {

class TDeviceLink {
 public:
  struct TEvents {
    std::function<void()> OnStatusChanged;
    std::function<void(const QString& reason)> OnError;
  };

  TDeviceLink(std::shared_ptr<TzelDirectPrinterDevice> device, TEvents events);
  ~TDeviceLink();

  const TzelDirectPrinterDevice& Device() const { return *FDevice; }
  // The poller of the device's status; null while the device is not asked for it.
  TPoller* Poller() { return FPoller.get(); }

  // Brings the spooler's printer and the status polling up to date with the device. Cheap when
  // nothing has changed. The interval is that of a polling that begins now.
  void Follow(std::chrono::milliseconds statusInterval);
  // Sets up the printer and its port again if `present` lacks them: setting them up may have
  // failed, or another program has deleted them. Reports no error.
  void Restore(const std::vector<platform::DirectPrinter>& present);

 private:
  // What the windows show of a device.
  struct TShownStatus {
    bool Enabled, Paused, Online, HasJob, CommunicationError;
    int Error;
    TzelDeviceMemory Card;

    bool operator==(const TShownStatus&) const = default;
  };

  bool SetUpPort() const;
  void FollowPort();
  void FollowPrinter();
  void FollowAsking(std::chrono::milliseconds interval);
  void TakeStatus(int32_t code);
  // Reads what the printer's web interface tells of it, once each time that it is connected.
  void ReadConfiguration();
  void TellChange();

  std::shared_ptr<TzelDirectPrinterDevice> FDevice;
  TEvents FEvents;
  TSpoolerPort FPort;
  bool FHasPort = false;  // the spooler has taken FPort
  platform::DirectPrinter FPrinter;
  std::unique_ptr<TPoller> FPoller;
  bool FHasReadConfiguration = false;  // or tried to
  std::optional<TShownStatus> FShown;
};

}  // namespace orv
