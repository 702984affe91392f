#include "host/services/device_services.h"

#include "common/printers/printers_proxy.h"
#include "common/text/translate.h"
#include "model/devices/catalogue/catalogues.h"
#include "model/devices/ports/port_registry.h"
#include "model/devices/system_printer/gdi_printer.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/printing/driver_stream.h"

namespace orv {
namespace {

auto OfClass(const QString& className) {
  return [&className](const auto& entry) { return ClassNameOf(*entry.Object) == className; };
}

}  // namespace

TDeviceServices::TDeviceServices(TzelPfPluginManager& manager, IZelHostAppInterface& host)
    : TModelServices(manager), FHostApp(host) {
  const auto tell = [this](void (IZelDevicesListener::*notice)(TzelCustomDevice&)) {
    return [this, notice](TzelCustomDevice& device) {
      for (IZelDevicesListener* const listener : DevicesListeners()) (listener->*notice)(device);
    };
  };
  FDevices.SetDevicesDBConnection(kDevicesConnection);
  FDevices.OnBeforeDeviceRemove = tell(&IZelDevicesListener::DeviceRemoving);
  FDevices.OnAddDevice = tell(&IZelDevicesListener::DeviceAdded);
  FDevices.SetOnDeviceChanging(tell(&IZelDevicesListener::DeviceChanging));
  FDevices.SetOnDeviceChanged(tell(&IZelDevicesListener::DeviceChanged));
}

void TDeviceServices::RegisterDriver(QObject& plugin, const QStringList& associatedSpoolers,
                                     const QString&) {
  FDrivers.Register(plugin, associatedSpoolers);
}

TzelDriverPluginBaseClass* TDeviceServices::FindDeviceDriver(const QString& deviceClassName) const {
  const auto serves = [&](const auto& driver) {
    return driver.Object->GetDeviceClassName() == deviceClassName;
  };
  return FDrivers.Find(serves).Object;
}

IZelSpoolerPlugin* TDeviceServices::FindSpooler(const QString& driverClassName) const {
  const QStringList classNames = FDrivers.Find(OfClass(driverClassName)).Value;
  for (const QString& className : classNames)
    if (const auto spooler = FSpoolers.Find(OfClass(className)).Object) return spooler.data();
  return nullptr;
}

bool TDeviceServices::DocumentTranslated(QObject& plugin, std::unique_ptr<TzelDriverStream> stream,
                                         int errorCode) {
  if (errorCode != 0 || !qobject_cast<TzelQuillanDriverStream*>(stream.get())) return false;
  const QString driver = ClassNameOf(plugin);
  IZelSpoolerPlugin* const spooler = FindSpooler(driver);
  if (!spooler) {
    const auto withDriver = [&](const char* key) {
      return QString::asprintf(gettext(key), qUtf8Printable(driver));
    };
    ShowTaskDialog(
        FHostApp.GetMainHandle(),
        {.Title = withDriver(N_("Driver error (%s)")),
         .Content = withDriver(N_("The associated spooler %s seems not to be registered")),
         .Icon = QMessageBox::Critical});
    return false;
  }
  spooler->AcceptStream(plugin, std::unique_ptr<TzelQuillanDriverStream>(
                                    static_cast<TzelQuillanDriverStream*>(stream.release())));
  return true;
}

void TDeviceServices::NewQueueEntry(QObject& spooler) {
  const auto* const queue = qobject_cast<IZelSpoolerPlugin*>(&spooler);
  if (!queue) return;
  if (const auto kernel = FKernels.Find(OfClass(queue->GetCommKernelClassName())).Object)
    kernel->NewQueueEntry();
}

void TDeviceServices::ShowSpoolers() const {
  for (const auto& spooler : FSpoolers.Entries()) spooler.Object->BringPluginToFront();
}

void TDeviceServices::RegisterCommKernel(QObject& plugin, TzelDeviceTypes deviceTypes,
                                         const QString&) {
  FKernels.Register(plugin, deviceTypes);
}

QObject* TDeviceServices::GetCommKernelByClassName(const QString& className) const {
  return FKernels.Find(OfClass(className)).Object;
}

QObject* TDeviceServices::GetCommKernelByDeviceType(TzelDeviceType deviceType) const {
  return FKernels.Find([&](const auto& kernel) { return kernel.Value.Contains(deviceType); })
      .Object;
}

IZelSpoolerDataExchange* TDeviceServices::GetSpoolerDataExchange(const QObject& kernel) const {
  const auto feeds = [&](const auto& spooler) {
    return spooler.Object->GetCommKernelClassName() == ClassNameOf(kernel);
  };
  return qobject_cast<IZelSpoolerDataExchange*>(FSpoolers.Find(feeds).Object.data());
}

void TDeviceServices::RegisterPortType(TzelDevicePortTypes types) {
  TzelRegisterPortTypes::RegisterPortType(types);
}

bool TDeviceServices::IsPortTypeRegistered(TzelDevicePortType type) const {
  return TzelRegisterPortTypes::IsPortTypeRegistered(type);
}

TzelCustomDevice* TDeviceServices::GetDeviceByName(const QString& name) {
  const int index = FDevices.ExistDeviceName(name);
  return index < 0 ? nullptr : FDevices.GetDevice(index);
}

std::vector<TzelCustomDevice*> TDeviceServices::GetDevicesListByType(TzelDeviceType type) {
  return FDevices.FindDevicesByClass(type);
}

void TDeviceServices::DeviceCanBeRemoved(QObject&, const TzelCustomDevice& device) {
  PostMessage(FHostApp.GetMainHandle(), {WM_DEVICECANBEREMOVED, TDeviceID{device.ID()}});
}

void TDeviceServices::RemoveDeletedDevice(TDeviceID id) {
  const TzelCustomDevice* const device = FDevices.FindDeviceByID(static_cast<uint32_t>(id));
  if (device && device->IsBeingDeleted())
    FDevices.DeleteWithNoChangeTrigger(FDevices.FindDeviceIndex(device));
}

void TDeviceServices::TellDevicesLoaded() const {
  for (IZelDevicesListener* const listener : DevicesListeners()) listener->DevicesLoaded();
}

std::vector<IZelDevicesListener*> TDeviceServices::DevicesListeners() const {
  std::vector<IZelDevicesListener*> listeners;
  for (const auto& kernel : FKernels.Entries()) listeners.push_back(kernel.Object.data());
  for (const auto& spooler : FSpoolers.Entries()) listeners.push_back(spooler.Object.data());
  return listeners;
}

TzelDevices& TDeviceServices::GetWinDevicesList() {
  if (FGDIDevices) return *FGDIDevices;
  FGDIDevices = std::make_unique<TzelDevices>();
  if (!FindDeviceDriver(QString::fromLatin1(TzelGDIPrinterDevice::kClass.Name)))
    return *FGDIDevices;
  for (const QString& name : TPrintersProxy::GetPrinters().Strings())
    FGDIDevices->New(&TzelGDIPrinterDevice::kClass)->SetDeviceName(name);
  return *FGDIDevices;
}

}  // namespace orv
