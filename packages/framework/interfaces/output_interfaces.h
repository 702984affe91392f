// The plug-ins that handle a job in turn: a driver translates the document, a spooler queues the
// job, and a communication kernel talks with the device.
#pragma once

#include <QObject>
#include <functional>
#include <memory>

namespace orv {

class TzelCustomDevice;
class TzelDocument;
class TzelQuillanDriverStream;
struct TzelPrintQty;

class IZelSpoolerPlugin {
 public:
  // Queues a job. If the spooler cannot accept it, throws Ezel with a text for the user.
  virtual void AcceptStream(QObject& driver, std::unique_ptr<TzelQuillanDriverStream> stream) = 0;
  virtual QString GetCommKernelClassName() const = 0;
  virtual bool HasJob(const TzelCustomDevice& device) const = 0;
  // Aborts the device's job. Its end is reported to the main window as WM_JOBEND, like that of any
  // job.
  virtual void AbortJob(QWidget* mainWindow, const TzelCustomDevice& device) = 0;

 protected:
  ~IZelSpoolerPlugin() = default;
};

// Asks the prompts again during a job. Clears `goOn` if the user cancels.
using TzelTranslateDocumentCallbackProc =
    std::function<void(QObject& sender, TzelDocument&, TzelCustomDevice&, bool& goOn)>;

// The results of TranslateDocument. Any other value is a failure too.
inline constexpr int kTranslated = 0;
inline constexpr int kTranslationFailed = -1;  // the request's ErrorMessage contains the reason
inline constexpr int kTranslationAborted = -2;

class IZelDriverPlugin {
 public:
  // The spooler that the driver uses; null for none.
  virtual IZelSpoolerPlugin* GetSpooler() const = 0;
  // Prints the document. `callback` may be empty.
  virtual int TranslateDocument(TzelDocument* document, TzelCustomDevice& device, TzelPrintQty& qty,
                                const TzelTranslateDocumentCallbackProc& callback) = 0;

 protected:
  ~IZelDriverPlugin() = default;
};

class IZelCommKernelPlugin {
 public:
  // Called when a spooler has queued a job.
  virtual void NewQueueEntry() = 0;

 protected:
  ~IZelCommKernelPlugin() = default;
};

// The events of the host's native devices. Kernels are notified before spoolers.
class IZelDevicesListener {
 public:
  // Called at the program's start, and after the user has confirmed the device list.
  virtual void DevicesLoaded() {}
  // Called before a device is removed. A listener can mark the device as being deleted. It then
  // remains in the list until DeviceCanBeRemoved is called.
  virtual void DeviceRemoving(TzelCustomDevice&) {}
  virtual void DeviceAdded(TzelCustomDevice&) {}
  virtual void DeviceChanging(TzelCustomDevice&) {}
  virtual void DeviceChanged(TzelCustomDevice&) {}

 protected:
  ~IZelDevicesListener() = default;
};

// The interface between a spooler and its kernel, which define its members in a derived class.
class IZelSpoolerDataExchange {
 public:
  virtual ~IZelSpoolerDataExchange() = default;
};

}  // namespace orv

Q_DECLARE_INTERFACE(orv::IZelSpoolerPlugin, "{5B0FFC19-AEBF-412F-ACC3-3999D0E64AC0}")
Q_DECLARE_INTERFACE(orv::IZelDriverPlugin, "{E35F55B8-4952-4E6F-98CB-892F297AFA0A}")
Q_DECLARE_INTERFACE(orv::IZelCommKernelPlugin, "{4934E14B-CE27-41DE-8226-411F200BE45E}")
Q_DECLARE_INTERFACE(orv::IZelDevicesListener, "{E6219C32-07E8-4DAF-9E24-FC9C28A2ADB0}")
Q_DECLARE_INTERFACE(orv::IZelSpoolerDataExchange, "{E1D679DF-7A51-4497-8AC8-88E7CD0129AF}")
