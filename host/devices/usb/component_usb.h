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
  bool Linked = false;  // it can be opened now
  QString PrinterName;
  QString USBPort;         // "USB001"
  QString DeviceFileName;  // what a port opens
};
using TPrinterInfoList = std::vector<TUSBPrintersInfo>;

class TComponentUSB : public QObject {
  Q_OBJECT

 public:
  explicit TComponentUSB(QObject* parent = nullptr);
  ~TComponentUSB() override;

  static TPrinterInfoList EnumUSBPrinters();
  // Empty when no printer has that port. Throws EUSBException for a name that is no USB port's.
  static QString FindUSBDeviceFileName(const QString& usbPort);
  static bool FindAttachedDevice(const QString& deviceFileName);

  // The signals come between these two. False when the system sends no reports.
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
