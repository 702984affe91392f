// The values of a print job's variables. Each value is determined only when it is requested.
#pragma once

#include <QPointer>

#include "packages/framework/documents/document.h"

namespace orv {

class IZelHostAppInterface;
class TzelCustomDevice;
class TzelDirectPrinterDevice;

// Functions with "Driver" in their names return the label's settings. The others return values that
// the printer itself reports. Without a label or a printer, numbers are "0" and texts are empty.
struct TJobFacts {
  QPointer<TzelDocument> Document;
  IZelHostAppInterface* Host = nullptr;
  int LcId = 1024;  // the locale whose country is returned; 1024 is the user's locale

  QString DeviceHeadTemp() const;
  QString DriverHeadTemp() const;
  QString PrintSpeed() const;
  QString DeviceOffsetX() const { return DeviceOffset(u'X'); }
  QString DeviceOffsetY() const { return DeviceOffset(u'Y'); }
  QString DriverOffsetX() const;
  QString DriverOffsetY() const;
  QString OptionName() const;
  QString DeviceName() const;
  QString DeviceDescription() const;
  QString DeviceModel() const;
  QString DeviceFirmware() const;
  QString UserName() const;
  QString ComputerName() const;
  QString LabelPathFilename() const;
  QString LabelFilename() const;
  QString LabelPath() const;
  QString PrintQuantity() const;
  QString PrintCopies() const;
  QString LocalizedCountry() const;
  QString LocalizedAbbrevCountry() const;
  QString EnglishCountry() const;

 private:
  TzelCustomDevice* Device() const;
  TzelDirectPrinterDevice* Printer() const;
  // Returns the host's device with that name, because it knows the printer's status, or else the
  // label's own device.
  TzelDirectPrinterDevice* ConfiguredPrinter() const;
  QString WebParameter(const QString& onOlderBoards, const QString& onBoard9) const;
  QString DeviceOffset(QChar axis) const;
};

}  // namespace orv
