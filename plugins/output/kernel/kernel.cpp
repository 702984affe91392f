#include "plugins/output/kernel/kernel.h"

#include <set>

#include "common/text/translate.h"
#include "model/devices/list/devices.h"
#include "packages/framework/interfaces/device_services.h"
#include "platform/monitor_client.h"
#include "platform/printer_handle.h"
#include "plugins/output/shared/alerts.h"
#include "plugins/output/shared/device_printer.h"

namespace orv {
namespace {

using namespace std::chrono_literals;

// No event is fired when a device is paused, so the devices are checked regularly.
constexpr auto kLookInterval = 2s;

IZelBaseCommKernelServices& Services() {
  return *Service<IZelBaseCommKernelServices>();
}

}  // namespace

TzelQuillanCommKernel::TzelQuillanCommKernel()
    : TzelCommKernelPluginBaseClass({.ID = "orv.zelwerk.QuillanCommKernel",
                                     .Name = "QuillanCommKernel",
                                     .GUID = "{5C7E21B4-9A63-4F0D-B8D2-3E41A7C6F905}",
                                     .Description = N_("Quillan Communication Kernel")}) {
  FTimer.callOnTimeout(this, &TzelQuillanCommKernel::FollowDevices);
}

void TzelQuillanCommKernel::RegisterServices() {
  Services().RegisterCommKernel(*this, TzelDeviceType::zeldtDirectPrinter, GetPluginName());
  Services().RegisterPortType(kServedPortTypes);
}

void TzelQuillanCommKernel::UnRegisterServices() {
  Services().UnRegisterCommKernel(*this);
}

void TzelQuillanCommKernel::Init(IZelHostAppInterface& hostApp) {
  TzelCommKernelPluginBaseClass::Init(hostApp);
  if (!platform::InstallMonitors())
    ShowWarning(*this, Tr("The print monitors cannot be loaded: %1").arg(LastPlatformError()));
}

void TzelQuillanCommKernel::DestroyModule() {
  FTimer.stop();
  std::vector<TPoller*> pollers;
  for (auto& [id, link] : FLinks)
    if (link.Poller()) pollers.push_back(link.Poller());
  for (TPoller* const poller : pollers) poller->Stop();
  // Waits at most half a second for the pollers, which is enough if the printer answers. The others
  // are abandoned.
  const auto latest = TPoller::TClock::now() + 500ms;
  for (TPoller* const poller : pollers) poller->WaitForEnd(latest);
  FLinks.clear();
}

void TzelQuillanCommKernel::NewQueueEntry() {
  FollowDevices();
  const std::vector<platform::DirectPrinter> present = platform::DirectPrinters();
  for (auto& [id, link] : FLinks) link.Restore(present);
}

void TzelQuillanCommKernel::DevicesLoaded() {
  FHasUnusedPrinters = true;
  FollowDevices();
}

void TzelQuillanCommKernel::DeviceRemoving(TzelCustomDevice& device) {
  if (device.DeviceType() != TzelDeviceType::zeldtDirectPrinter) return;
  FLinks.erase(TDeviceID{device.ID()});
  FHasUnusedPrinters = true;
  FollowDevicesSoon();
  Services().DeviceCanBeRemoved(*this, device);
}

void TzelQuillanCommKernel::FollowDevicesSoon() {
  FTimer.start(0ms);
}

void TzelQuillanCommKernel::FollowDevices() {
  FTimer.start(kLookInterval);
  std::set<TDeviceID> present;
  for (const TzelDevices::TDevicePtr& device : Services().GetDevicesList().List()) {
    const auto printer = std::dynamic_pointer_cast<TzelDirectPrinterDevice>(device);
    if (!printer || printer->IsBeingDeleted()) continue;
    if (present.insert(TDeviceID{printer->ID()}).second)
      LinkOf(printer).Follow(std::chrono::milliseconds(FStatusInterval));
  }
  if (std::erase_if(FLinks, [&](const auto& link) { return !present.contains(link.first); }) > 0)
    FHasUnusedPrinters = true;
  if (FHasUnusedPrinters) DeleteUnusedPrinters();
}

TDeviceLink& TzelQuillanCommKernel::LinkOf(const std::shared_ptr<TzelDirectPrinterDevice>& device) {
  const TDeviceID id{device->ID()};
  if (const auto known = FLinks.find(id); known != FLinks.end()) {
    if (&known->second.Device() == device.get()) return known->second;
    FLinks.erase(known);
  }
  TDeviceLink::TEvents events{
      .OnStatusChanged =
          [this, id] {
            PostToNotifyWindows({WM_DEVICESTATUSCHANGED, id});
          },
      .OnError =
          [this, device](const QString& reason) {
            ShowWarning(
                *this, Tr("The port of %1 cannot be set up: %2").arg(device->DeviceName(), reason));
          }};
  return FLinks.try_emplace(id, device, std::move(events)).first->second;
}

// Deletes the printers whose devices no longer exist. A printer with jobs is kept until they are
// printed or the user deletes them.
void TzelQuillanCommKernel::DeleteUnusedPrinters() {
  FHasUnusedPrinters = false;
  const std::vector<platform::SpoolerJob> jobs = platform::SpoolerJobs();
  for (const platform::DirectPrinter& printer : platform::DirectPrinters()) {
    const auto device = DeviceOfPrinter(printer.Name);
    if (!device || FLinks.contains(*device)) continue;
    if (std::ranges::count(jobs, printer.Name, &platform::SpoolerJob::Printer) > 0) {
      FHasUnusedPrinters = true;
      continue;
    }
    platform::DeletePrinter(platform::PrinterHandleGuard(printer.Name.c_str()).Get());
    platform::DeleteUnusedPort(printer.Port);
  }
}

}  // namespace orv
