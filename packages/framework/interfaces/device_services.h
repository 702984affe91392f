// The services for drivers, spoolers and communication kernels. Registering one that does not
// derive from the framework's base for it throws std::bad_cast.
#pragma once

#include <memory>
#include <vector>

#include "model/devices/basics/device_types.h"
#include "packages/framework/interfaces/output_interfaces.h"
#include "packages/framework/interfaces/services.h"

namespace orv {

class TzelDevices;
class TzelDriverStream;

class IZelDriverServices {
 public:
  // Registers a driver, with the class names of the spoolers that it prefers, best first.
  virtual void RegisterDriver(QObject& plugin, const QStringList& associatedSpoolers,
                              const QString& description) = 0;
  virtual void UnRegisterDriver(QObject& plugin) = 0;
  // The driver for this class of devices; null for none.
  virtual QObject* FindDeviceDriver(const QString& deviceClassName) const = 0;
  // The spooler of a driver; null for none.
  virtual IZelSpoolerPlugin* FindSpooler(const QString& driverClassName) const = 0;
  // Passes the result of a driver to its spooler. Returns whether the spooler has accepted the
  // stream; otherwise, the stream is deleted. Exceptions of the spooler are passed on.
  virtual bool DocumentTranslated(QObject& plugin, std::unique_ptr<TzelDriverStream> stream,
                                  int errorCode) = 0;

 protected:
  ~IZelDriverServices() = default;
};

class IZelSpoolerPluginServices {
 public:
  virtual void RegisterSpooler(QObject& plugin, const QString& description) = 0;
  virtual void UnRegisterSpooler(QObject& plugin) = 0;
  // Notifies the spooler's communication kernel that a job is waiting.
  virtual void NewQueueEntry(QObject& spooler) = 0;

 protected:
  ~IZelSpoolerPluginServices() = default;
};

// The settings for printing the active document.
struct TPrintCommand {
  // Whether the print dialog is shown. Otherwise the device and the request are given by the
  // following members.
  bool ShowPrinterChoice = true;
  int NativeDeviceIdx = -1;
  int WinDeviceIdx = -1;
  const TzelPrintQty* PrtQty = nullptr;
  bool ShowNoPrinter = false;  // offers to install a device when there is none
  bool ShowPromptDialog = true;
  bool CheckForLabelSizeChange = false;
};

class IZelBaseCommKernelServices {
 public:
  virtual void RegisterCommKernel(QObject& plugin, TzelDeviceTypes deviceTypes,
                                  const QString& description) = 0;
  virtual void UnRegisterCommKernel(QObject& plugin) = 0;
  // The following functions return null when there is no such plug-in.
  virtual QObject* GetCommKernelByClassName(const QString& className) const = 0;
  virtual QObject* GetCommKernelByDeviceType(TzelDeviceType deviceType) const = 0;
  virtual IZelSpoolerDataExchange* GetSpoolerDataExchange(const QObject& kernel) const = 0;

  virtual void RegisterPortType(TzelDevicePortTypes types) = 0;
  virtual bool IsPortTypeRegistered(TzelDevicePortType type) const = 0;

  // The host's native devices.
  virtual TzelDevices& GetDevicesList() = 0;
  virtual TzelCustomDevice* GetDeviceByName(const QString& name) = 0;
  virtual std::vector<TzelCustomDevice*> GetDevicesListByType(TzelDeviceType type) = 0;
  // Allows the host to remove a device that was kept in the list while it was being deleted.
  virtual void DeviceCanBeRemoved(QObject& plugin, const TzelCustomDevice& device) = 0;

  // The printers that are installed on the computer. The list is empty if there is no driver for
  // them. RefreshGDIDevices deletes its devices.
  virtual TzelDevices& GetWinDevicesList() = 0;
  virtual void RefreshGDIDevices() = 0;

  // Returns whether the driver was successful.
  virtual bool DoPrint(const TPrintCommand& command) = 0;

 protected:
  ~IZelBaseCommKernelServices() = default;
};

}  // namespace orv

Q_DECLARE_INTERFACE(orv::IZelDriverServices, "{E2FD734A-CA04-419D-86FF-C93AF910D827}")
Q_DECLARE_INTERFACE(orv::IZelSpoolerPluginServices, "{63E38088-98D3-45FB-AA3D-2B8FBF98F4B8}")
Q_DECLARE_INTERFACE(orv::IZelBaseCommKernelServices, "{73830C54-6457-49FB-8086-D0FA9DE582EA}")
