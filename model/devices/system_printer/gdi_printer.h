// A printer that is installed on the computer and printed to by painting. The device's name is the
// printer's, and it keeps the printer's job settings. Where no printer has that name, whatever
// needs the printer does nothing.
#pragma once

#include <QSizeF>

#include "model/devices/device/custom_device.h"
#include "model/devices/system_printer/dev_mode.h"
#include "model/devices/system_printer/system_printer.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelGDIPrinterDevice : public TzelCustomDevice {
 public:
  static const TzelDeviceClass kClass;

  TzelGDIPrinterDevice() : TzelCustomDevice(TzelDeviceType::zeldtGDIPrinter) {}
  const TzelDeviceClass& GetDeviceClass() const override { return kClass; }
  TzelDeviceStatus* GetDeviceStatus() const override { return nullptr; }

  // Opens the printer for as long as the result lives; null when that fails.
  std::unique_ptr<TSystemPrinter> GetHandle() const { return TSystemPrinter::Open(DeviceName()); }
  // Of the printer's present settings; 0 when it tells none. For the thread of the user interface.
  int GetResolutionX() const override;
  int GetResolutionY() const override;
  // Degrees by which labels are turned on the paper.
  int Rotation() const { return FRotation; }
  void SetRotation(int value) { FRotation = value; }

  int GetDeviceModeSize() const;
  // As it is stored; empty for none.
  const QByteArray& GetDevMode() const { return FDevMode; }
  void SetDevMode(const QByteArray& devMode);
  // What a job is printed with: the stored settings as far as they fit the printer, else its own.
  QByteArray MergedDevMode() const;
  // Millimetres of the page that these settings give to paint on; empty when they tell none.
  QSizeF PageSize() const;
  // Sets a printer of Qt up with the public part of those.
  void AssignDevMode(QPrinter& printer) const;

  // Starts from the printer's defaults, not from what is stored. False when there are none.
  bool SetGDIPaperSize(const TPaperSettings& paper);
  // Keeps the paper as large as the label, which may have changed or be turned since, unless the
  // user chose another one. All other settings stay.
  void FollowLabel(TPaperSettings paper);
  // Stores what the user confirms.
  void ShowSetupDialog(QWidget* parent);

  void Assign(const TzelCustomDevice& source, bool statusCopy, bool copyID) override;
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  void Store(const QByteArray& devMode);

  QByteArray FDevMode;
  bool FHasLabelsPaper = false;
  int FRotation = 0;
};

// The same dialog for a printer that has no device yet. An empty `devMode` first becomes the
// printer's defaults with this paper. False when there is no such printer.
ZELOBJECTSDB_EXPORT bool SetupGDIPrinter(QWidget* parent, const QString& printerName,
                                         QByteArray& devMode, const TPaperSettings& paper = {});

}  // namespace orv
