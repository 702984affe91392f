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
  // The resolution in the printer's present settings; 0 when they have none. For the thread of the
  // user interface.
  int GetResolutionX() const override;
  int GetResolutionY() const override;
  // Degrees by which labels are turned on the paper.
  int Rotation() const { return FRotation; }
  void SetRotation(int value) { FRotation = value; }

  int GetDeviceModeSize() const;
  // The stored job settings; empty when there are none.
  const QByteArray& GetDevMode() const { return FDevMode; }
  void SetDevMode(const QByteArray& devMode);
  // The settings that a job is printed with: the stored ones as far as they fit the printer, else
  // the printer's own.
  QByteArray MergedDevMode() const;
  // The size of the page in millimetres that MergedDevMode gives to paint on; empty when it gives
  // none.
  QSizeF PageSize() const;
  // Sets up a Qt printer with the public part of MergedDevMode.
  void AssignDevMode(QPrinter& printer) const;

  // Stores the printer's default settings with this paper, in place of the settings stored before.
  // Returns false when the printer gives no defaults.
  bool SetGDIPaperSize(const TPaperSettings& paper);
  // Makes the paper as large as the label, which may have been resized or turned, unless the user
  // has chosen another paper. All other settings stay.
  void FollowLabel(TPaperSettings paper);
  // Shows the printer's settings dialog, and stores the settings that the user confirms.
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

// Shows the settings dialog for a printer that has no device yet. An empty `devMode` first becomes
// the printer's defaults with this paper. Returns false when there is no such printer.
ZELOBJECTSDB_EXPORT bool SetupGDIPrinter(QWidget* parent, const QString& printerName,
                                         QByteArray& devMode, const TPaperSettings& paper = {});

}  // namespace orv
