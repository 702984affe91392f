#include "plugins/output/kernel/device_link.h"

#include "platform/monitor_client.h"
#include "plugins/output/shared/device_printer.h"

namespace orv {
namespace {

constexpr char16_t kProtocol[] = u"ORV";

}  // namespace

TDeviceLink::TDeviceLink(std::shared_ptr<TzelDirectPrinterDevice> device, TEvents events)
    : FDevice(std::move(device)), FEvents(std::move(events)) {}

TDeviceLink::~TDeviceLink() {
  FDevice->GetDeviceStatus()->GetCGIConfig()->Abort();
}

void TDeviceLink::Follow(std::chrono::milliseconds statusInterval) {
  FollowPort();
  FollowPrinter();
  FollowAsking(statusInterval);
  TellChange();
}

void TDeviceLink::Restore(const std::vector<platform::DirectPrinter>& present) {
  if (FHasPort && std::ranges::count(present, FPrinter) > 0) return;
  FHasPort = SetUpPort();
  FPrinter.Port = FHasPort ? FPort.Name : u"";
  platform::SetUpDirectPrinter(FPrinter);
}

bool TDeviceLink::SetUpPort() const {
  return FPort.Settings ? platform::SetUpPort(*FPort.Settings) : !FPort.Name.empty();
}

void TDeviceLink::FollowPort() {
  TSpoolerPort wanted = SpoolerPortOf(FDevice->Port());
  if (wanted == FPort) return;
  FPort = std::move(wanted);
  FPoller.reset();  // it would still return answers of the old printer
  FHasPort = SetUpPort();
  if (FPort.Settings && !FHasPort) FEvents.OnError(LastPlatformError());
  FDevice->SetPortParamsChanged(false);
}

void TDeviceLink::FollowPrinter() {
  const platform::DirectPrinter wanted{.Name = PrinterOfDevice(TDeviceID{FDevice->ID()}),
                                       .Port = FHasPort ? FPort.Name : u"",
                                       .Comment = FDevice->DeviceName().toStdU16String(),
                                       .Protocol = kProtocol,
                                       .Paused = FDevice->GetPaused() || !FDevice->Enabled()};
  if (wanted == FPrinter) return;
  const std::u16string formerPort = std::exchange(FPrinter, wanted).Port;
  if (!platform::SetUpDirectPrinter(wanted)) FEvents.OnError(LastPlatformError());
  if (!formerPort.empty() && formerPort != wanted.Port) platform::DeleteUnusedPort(formerPort);
}

void TDeviceLink::FollowAsking(std::chrono::milliseconds interval) {
  if (!FDevice->Enabled() || !FDevice->Bidir()) return FPoller.reset();
  if (FPoller) return;
  FHasReadConfiguration = false;
  FPoller = std::make_unique<TPoller>(
      interval, [name = FPrinter.Name] { return platform::AskPrinterStatus(name, kProtocol); },
      [this](int32_t code) { TakeStatus(code); });
}

void TDeviceLink::TakeStatus(int32_t code) {
  using namespace platform::status;
  // Polling may have been switched off for this device while the printer was answering.
  if (code == NothingKnown || !FDevice->Bidir()) return;
  TzelDirectPrinterDeviceStatus& status = *FDevice->GetDeviceStatus();
  status.SetOnline(code == Ready || code == Printing || code == PortNotSupported);
  status.SetError(code > kNoPrinterError ? code : kNoPrinterError);
  status.SetHasJob(code == Printing);
  status.SetCommunicationError(code == NoAnswer);
  status.SetLastUpdate(QDateTime::currentDateTime());
  // The status does not contain whether a memory card is inserted. This assumes one, because
  // otherwise nothing could be uploaded to older printers.
  if (code != NoAnswer && code != PortNotSupported)
    status.SetMemoryCardType(TzelDeviceMemory::zelmDefault);
  TellChange();
  if (code == NoAnswer) FHasReadConfiguration = false;
  // The configuration is only read while the printer is idle, because its web interface could slow
  // down a job.
  if (code == Ready) ReadConfiguration();
}

void TDeviceLink::ReadConfiguration() {
  if (std::exchange(FHasReadConfiguration, true)) return;
  TzelDirectPrinterDeviceStatus& status = *FDevice->GetDeviceStatus();
  TzelDirectPrinterCGIConfiguration& configuration = *status.GetCGIConfig();
  const QString host = HostOf(FDevice->Port());
  if (host.isEmpty() || !configuration.CanBeRead()) return;
  configuration.SetIPAddress(host);
  configuration.GetContentLater([&] { status.SetFirmVersion(configuration.FirmVersion()); });
}

void TDeviceLink::TellChange() {
  const TzelDirectPrinterDeviceStatus& status = *FDevice->GetDeviceStatus();
  const TShownStatus shown{
      FDevice->Enabled(),     FDevice->GetPaused(),           status.GetOnline(),
      status.GetHasJob(),     status.GetCommunicationError(), status.GetError(),
      status.MemoryCardType()};
  if (std::exchange(FShown, shown) != shown) FEvents.OnStatusChanged();
}

}  // namespace orv
