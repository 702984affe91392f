// Our printers on the USB, under the port names that users see, and their coming and going.
#pragma once

#include <QObject>
#include <memory>
#include <vector>

#include "common/errors.h"
#include "platform/usb.h"

class QSocketNotifier;

namespace orv {

class EUSBException : public Ezel {
 public:
  using Ezel::Ezel;
};

struct TUSBPrintersInfo {
  bool Linked = false;  // the printer can be opened now
  QString PrinterName;
  QString USBPort;         // "USB001"
  QString DeviceFileName;  // file that a port opens
};
using TPrinterInfoList = std::vector<TUSBPrintersInfo>;

class TComponentUSB : public QObject {
  Q_OBJECT

 public:
  explicit TComponentUSB(QObject* parent = nullptr);
  ~TComponentUSB() override;

  static TPrinterInfoList EnumUSBPrinters();
  // Returns the device file of the printer at the port `usbPort`, or an empty text if there is
  // none. Throws EUSBException if this is not the name of a USB port.
  static QString FindUSBDeviceFileName(const QString& usbPort);
  static bool FindAttachedDevice(const QString& deviceFileName);

  // Starts the signals below, until USBUnregister. False when the system does not report USB
  // changes.
  bool USBRegister();
  void USBUnregister();

 signals:
  void USBArrival();
  void USBRemove();

 private:
  void TakeReports();

  std::unique_ptr<platform::UsbWatch> FWatch;
  std::unique_ptr<QSocketNotifier> FNotifier;
};

}  // namespace orv
