#include "host/devices/usb/component_usb.h"

#include <QSocketNotifier>

#include "common/text/translate.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

QString PortName(int number) {
  return QString::asprintf("USB%.3d", number);
}

}  // namespace

TComponentUSB::TComponentUSB(QObject* parent) : QObject(parent) {}

TComponentUSB::~TComponentUSB() = default;

TPrinterInfoList TComponentUSB::EnumUSBPrinters() {
  TPrinterInfoList list;
  for (const platform::UsbPrinter& printer : platform::ListUsbPrinters()) {
    list.push_back({printer.IsActive, QString::fromStdU16String(printer.Description),
                    PortName(printer.PortNumber),
                    u"\\\\.\\"_s + QString::fromStdU16String(printer.Name)});
  }
  return list;
}

QString TComponentUSB::FindUSBDeviceFileName(const QString& usbPort) {
  bool isNumber = false;
  const int number = usbPort.mid(3).toInt(&isNumber);
  if (!usbPort.startsWith(u"USB") || !isNumber) {
    throw EUSBException(
        QString::asprintf(gettext("%s is not a valid USB port"), qUtf8Printable(usbPort)));
  }
  for (const TUSBPrintersInfo& printer : EnumUSBPrinters())
    if (printer.USBPort == PortName(number)) return printer.DeviceFileName;
  return {};
}

bool TComponentUSB::FindAttachedDevice(const QString& deviceFileName) {
  return std::ranges::count(EnumUSBPrinters(), deviceFileName, &TUSBPrintersInfo::DeviceFileName);
}

bool TComponentUSB::USBRegister() {
  USBUnregister();
  FWatch = platform::UsbWatch::Open();
  if (!FWatch) return false;
  FNotifier = std::make_unique<QSocketNotifier>(FWatch->Descriptor(), QSocketNotifier::Read);
  connect(FNotifier.get(), &QSocketNotifier::activated, this, &TComponentUSB::TakeReports);
  return true;
}

void TComponentUSB::USBUnregister() {
  FNotifier.reset();
  FWatch.reset();
}

void TComponentUSB::TakeReports() {
  // A handler of the signals may call USBUnregister, which deletes FWatch.
  while (const auto change = FWatch ? FWatch->Next() : std::nullopt) {
    if (change == platform::UsbWatch::Change::Arrival)
      emit USBArrival();
    else
      emit USBRemove();
  }
}

}  // namespace orv
