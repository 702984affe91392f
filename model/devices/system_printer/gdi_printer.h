// A printer that is installed on the computer, and on which labels are painted. The device has the
// name of the printer, and stores its job settings. If there is no printer with this name,
// functions that need it do nothing.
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
  // Returns the resolution in the current settings of the printer, or 0 if there is none. It must
  // be called in the user interface's thread.
  int GetResolutionX() const override;
  int GetResolutionY() const override;
  // Degrees by which labels are turned on the paper.
  int Rotation() const { return FRotation; }
  void SetRotation(int value) { FRotation = value; }

  int GetDeviceModeSize() const;
  // The stored job settings; empty when there are none.
  const QByteArray& GetDevMode() const { return FDevMode; }
  void SetDevMode(const QByteArray& devMode);
  // Returns the settings for a print job: the stored ones, if they are suitable for the printer, or
  // else its default settings.
  QByteArray MergedDevMode() const;
  // Returns the size of the printed page in millimetres according to MergedDevMode. It is empty if
  // that contains no size.
  QSizeF PageSize() const;
  // Sets up a Qt printer with the public part of MergedDevMode.
  void AssignDevMode(QPrinter& printer) const;

  // Replaces the stored settings by the printer's default settings with this paper. Returns false
  // if the printer has no defaults.
  bool SetGDIPaperSize(const TPaperSettings& paper);
  // Adapts the paper to the size of the label, which may have been resized or rotated, unless the
  // user has selected another paper. All other settings remain unchanged.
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
