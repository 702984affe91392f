// The values of a print job's variables. Each is worked out when it is asked for.
#pragma once

#include <QPointer>

#include "packages/framework/documents/document.h"

namespace orv {

class IZelHostAppInterface;
class TzelCustomDevice;
class TzelDirectPrinterDevice;

// Functions with "Driver" give the label's settings, the others what the printer itself reports.
// Numbers are "0" and texts empty where there is no label or no such printer.
struct TJobFacts {
  QPointer<TzelDocument> Document;
  IZelHostAppInterface* Host = nullptr;
  int LcId = 1024;  // whose country is named; 1024 is the user's own locale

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
  // The host's printer of that name, which knows its state; else the label's own.
  TzelDirectPrinterDevice* ConfiguredPrinter() const;
  QString WebParameter(const QString& onOlderBoards, const QString& onBoard9) const;
  QString DeviceOffset(QChar axis) const;
};

}  // namespace orv
