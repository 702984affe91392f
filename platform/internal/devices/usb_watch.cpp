#include <libudev.h>

#include <string_view>

#include "platform/usb.h"

namespace platform {
namespace {

template <auto Unref>
struct Releaser {
  void operator()(auto* object) const { Unref(object); }
};

std::string_view TextOf(const char* text) {
  return text ? text : "";
}

class UdevWatch : public UsbWatch {
 public:
  bool Start() {
    if (!FUdev) return false;
    // Udev reports a device when its file can be opened, but the kernel does so earlier.
    FMonitor.reset(udev_monitor_new_from_netlink(FUdev.get(), "udev"));
    return FMonitor &&
           udev_monitor_filter_add_match_subsystem_devtype(FMonitor.get(), "usbmisc", nullptr) >=
               0 &&
           udev_monitor_enable_receiving(FMonitor.get()) >= 0;
  }

  int Descriptor() const override { return udev_monitor_get_fd(FMonitor.get()); }

  std::optional<Change> Next() override {
    using Report = std::unique_ptr<udev_device, Releaser<udev_device_unref>>;
    while (const Report report{udev_monitor_receive_device(FMonitor.get())}) {
      if (!TextOf(udev_device_get_sysname(report.get())).starts_with("lp")) continue;
      const std::string_view action = TextOf(udev_device_get_action(report.get()));
      if (action == "add") return Change::Arrival;
      if (action == "remove") return Change::Removal;
    }
    return std::nullopt;
  }

 private:
  std::unique_ptr<udev, Releaser<udev_unref>> FUdev{udev_new()};
  std::unique_ptr<udev_monitor, Releaser<udev_monitor_unref>> FMonitor;
};

}  // namespace

std::unique_ptr<UsbWatch> UsbWatch::Open() {
  auto watch = std::make_unique<UdevWatch>();
  if (!watch->Start()) return nullptr;
  return watch;
}

}  // namespace platform
