// The third layer of the services object: the devices, and the drivers, spoolers and communication
// kernels that serve them.
#pragma once

#include "host/services/model_services.h"
#include "model/devices/list/devices.h"
#include "packages/framework/interfaces/device_services.h"
#include "packages/framework/plugins/output_plugins.h"

namespace orv {

class TDeviceServices : public TModelServices,
                        public IZelDriverServices,
                        public IZelSpoolerPluginServices,
                        public IZelBaseCommKernelServices {
  Q_OBJECT
  Q_INTERFACES(
      orv::IZelDriverServices orv::IZelSpoolerPluginServices orv::IZelBaseCommKernelServices)

 public:
  TDeviceServices(TzelPfPluginManager& manager, IZelHostAppInterface& host);

  void RegisterDriver(QObject& plugin, const QStringList& associatedSpoolers,
                      const QString& description) override;
  void UnRegisterDriver(QObject& plugin) override { FDrivers.UnRegister(plugin); }
  TzelDriverPluginBaseClass* FindDeviceDriver(const QString& deviceClassName) const override;
  IZelSpoolerPlugin* FindSpooler(const QString& driverClassName) const override;
  bool DocumentTranslated(QObject& plugin, std::unique_ptr<TzelDriverStream> stream,
                          int errorCode) override;
  bool DriverExists() const { return !FDrivers.First().Object.isNull(); }

  void RegisterSpooler(QObject& plugin, const QString&) override { FSpoolers.Register(plugin); }
  void UnRegisterSpooler(QObject& plugin) override { FSpoolers.UnRegister(plugin); }
  void NewQueueEntry(QObject& spooler) override;
  void ShowSpoolers() const;

  void RegisterCommKernel(QObject& plugin, TzelDeviceTypes deviceTypes,
                          const QString& description) override;
  void UnRegisterCommKernel(QObject& plugin) override { FKernels.UnRegister(plugin); }
  QObject* GetCommKernelByClassName(const QString& className) const override;
  QObject* GetCommKernelByDeviceType(TzelDeviceType deviceType) const override;
  IZelSpoolerDataExchange* GetSpoolerDataExchange(const QObject& kernel) const override;
  void RegisterPortType(TzelDevicePortTypes types) override;
  bool IsPortTypeRegistered(TzelDevicePortType type) const override;

  TzelDevices& GetDevicesList() override { return FDevices; }
  TzelCustomDevice* GetDeviceByName(const QString& name) override;
  std::vector<TzelCustomDevice*> GetDevicesListByType(TzelDeviceType type) override;
  void DeviceCanBeRemoved(QObject& plugin, const TzelCustomDevice& device) override;
  // Removes a device that is marked as being deleted. The main window calls it on
  // WM_DEVICECANBEREMOVED.
  void RemoveDeletedDevice(TDeviceID id);
  void TellDevicesLoaded() const;

  TzelDevices& GetWinDevicesList() override;
  void RefreshGDIDevices() override { FGDIDevices.reset(); }

  bool DoPrint(const TPrintCommand& command) override { return OnPrint && OnPrint(command); }
  std::function<bool(const TPrintCommand&)> OnPrint;

 protected:
  IZelHostAppInterface& FHostApp;

 private:
  using TzelRegisterDriver = TPluginRegistry<TzelDriverPluginBaseClass, QStringList>;
  using TzelRegisterSpoolers = TPluginRegistry<TzelSpoolerPluginBaseClass>;
  using TzelRegisterCommKernel = TPluginRegistry<TzelCommKernelPluginBaseClass, TzelDeviceTypes>;

  std::vector<IZelDevicesListener*> DevicesListeners() const;

  TzelRegisterDriver FDrivers;
  TzelRegisterSpoolers FSpoolers;
  TzelRegisterCommKernel FKernels;
  TzelDevices FDevices;
  std::unique_ptr<TzelDevices> FGDIDevices;
};

}  // namespace orv
