// The kernel's data for a native device: its printer in the platform's spooler, and the thread that
// asks for its status. That thread never accesses the device object.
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
  // Returns the poller of the device's status, or null while the kernel does not ask for the
  // status.
  TPoller* Poller() { return FPoller.get(); }

  // Brings the spooler's printer and the status polling up to date with the device. Cheap when
  // nothing has changed. The interval is that of a polling that begins now.
  void Follow(std::chrono::milliseconds statusInterval);
  // Sets up the printer and its port again if `present` lacks them: setting them up may have
  // failed, or another program has deleted them. Reports no error.
  void Restore(const std::vector<platform::DirectPrinter>& present);

 private:
  // The status of a device as the windows show it.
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
  // Reads the information that the printer's web interface provides, once for each connection.
  void ReadConfiguration();
  void TellChange();

  std::shared_ptr<TzelDirectPrinterDevice> FDevice;
  TEvents FEvents;
  TSpoolerPort FPort;
  bool FHasPort = false;  // whether the spooler has accepted FPort
  platform::DirectPrinter FPrinter;
  std::unique_ptr<TPoller> FPoller;
  bool FHasReadConfiguration = false;  // also set if reading has failed
  std::optional<TShownStatus> FShown;
};

}  // namespace orv
