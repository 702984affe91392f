// The status that a directly driven printer has reported.
#pragma once

#include "model/devices/basics/device_types.h"
#include "model/devices/device/device_status.h"
#include "model/devices/files/device_file_list.h"
#include "model/devices/printer/cgi_configuration.h"

namespace orv {

enum class TruvoStatus { asIdle, asCompiling, asRunning, asError, asSyntaxError };

// An error code is the letter by which the printer reports it.
inline constexpr int kNoPrinterError = '-';

class ZELOBJECTSDB_EXPORT TzelDirectPrinterDeviceStatus : public TzelDeviceStatus {
 public:
  explicit TzelDirectPrinterDeviceStatus(TzelCustomDevice* device = nullptr)
      : TzelDeviceStatus(device) {}

  bool GetOnline() const override { return FValues.Online; }
  void SetOnline(bool value) override { FValues.Online = value; }
  int GetError() const override { return FValues.Error; }
  void SetError(int value) override { FValues.Error = value; }
  QString StatusString() const override;
  // Whether the device is enabled. This can only be set in the user interface's thread.
  bool GetEnabled() const;
  void SetEnabled(bool value);
  // Also returns true if there are still labels to print.
  bool GetHasJob() const { return FValues.HasJob || LabelsToPrint() > 0; }
  void SetHasJob(bool value) { FValues.HasJob = value; }

  // Information from the printer about its current job.
  QString CurrentJobName() const { return Locked(FValues.CurrentJobName); }
  void SetCurrentJobName(const QString& value) { SetLocked(FValues.CurrentJobName, value); }
  int LabelsToPrint() const { return FValues.LabelsToPrint; }
  void SetLabelsToPrint(int value) { FValues.LabelsToPrint = value; }
  bool InterpreterActive() const { return FValues.InterpreterActive; }
  void SetInterpreterActive(bool value) { FValues.InterpreterActive = value; }
  bool InFormFeed() const { return FValues.InFormFeed; }
  void SetInFormFeed(bool value) { FValues.InFormFeed = value; }
  bool StartSignal() const { return FValues.StartSignal; }
  void SetStartSignal(bool value) { FValues.StartSignal = value; }
  bool PadPaused() const { return FValues.PadPaused; }
  void SetPadPaused(bool value) { FValues.PadPaused = value; }
  bool ExternalPause() const { return FValues.ExternalPause; }
  void SetExternalPause(bool value) { FValues.ExternalPause = value; }

  // Information from the printer about its media and their position.
  double LabelDistance() const { return FValues.LabelDistance; }
  void SetLabelDistance(double value) { FValues.LabelDistance = value; }
  bool PaperSynchronized() const { return FValues.PaperSynchronized; }
  void SetPaperSynchronized(bool value) { FValues.PaperSynchronized = value; }
  bool PaperWarning() const { return FValues.PaperWarning; }
  void SetPaperWarning(bool value) { FValues.PaperWarning = value; }
  double RibbonDiameter() const { return FValues.RibbonDiameter; }
  void SetRibbonDiameter(double value) { FValues.RibbonDiameter = value; }
  bool RibbonWarning() const { return FValues.RibbonWarning; }
  void SetRibbonWarning(bool value) { FValues.RibbonWarning = value; }
  bool CleaningNeeded() const { return FValues.CleaningNeeded; }
  void SetCleaningNeeded(bool value) { FValues.CleaningNeeded = value; }
  bool LabelInPeelPos() const { return FValues.LabelInPeelPos; }
  void SetLabelInPeelPos(bool value) { FValues.LabelInPeelPos = value; }
  bool LabelAtVacuumPad() const { return FValues.LabelAtVacuumPad; }
  void SetLabelAtVacuumPad(bool value) { FValues.LabelAtVacuumPad = value; }
  bool ApplicatorReady() const { return FValues.ApplicatorReady; }
  void SetApplicatorReady(bool value) { FValues.ApplicatorReady = value; }

  // Information from the printer about its model, firmware, clock and network.
  QString PrinterModel() const { return Locked(FValues.PrinterModel); }
  void SetPrinterModel(const QString& value) { SetLocked(FValues.PrinterModel, value); }
  double FirmVersion() const { return FValues.FirmVersion; }
  void SetFirmVersion(double value) { FValues.FirmVersion = value; }
  QString FirmReleaseDate() const { return Locked(FValues.FirmReleaseDate); }
  void SetFirmReleaseDate(const QString& value) { SetLocked(FValues.FirmReleaseDate, value); }
  QDateTime PrinterDateTime() const { return Locked(FValues.PrinterDateTime); }
  void SetPrinterDateTime(const QDateTime& value) { SetLocked(FValues.PrinterDateTime, value); }
  QString WinfResponse() const { return Locked(FValues.WinfResponse); }
  void SetWinfResponse(const QString& value) { SetLocked(FValues.WinfResponse, value); }
  QString CommIPAddress() const { return Locked(FValues.CommIPAddress); }
  void SetCommIPAddress(const QString& value) { SetLocked(FValues.CommIPAddress, value); }
  int CommIPPort() const { return FValues.CommIPPort; }
  void SetCommIPPort(int value) { FValues.CommIPPort = value; }

  // The state of the printer's built-in BASIC interpreter.
  TruvoStatus RuvoStatus() const { return FValues.RuvoStatus; }
  void SetRuvoStatus(TruvoStatus value) { FValues.RuvoStatus = value; }
  int RuvoLine() const { return FValues.RuvoLine; }
  void SetRuvoLine(int value) { FValues.RuvoLine = value; }

  // The printer's memory and the files in it.
  int FreeMemory() const { return FValues.FreeMemory; }
  void SetFreeMemory(int value) { FValues.FreeMemory = value; }
  TzelDeviceMemory MemoryCardType() const { return FValues.MemoryCardType; }
  void SetMemoryCardType(TzelDeviceMemory value) { FValues.MemoryCardType = value; }
  QString CardName() const { return Locked(FValues.CardName); }
  void SetCardName(const QString& value) { SetLocked(FValues.CardName, value); }
  int64_t CardCapacity() const { return FValues.CardCapacity; }
  void SetCardCapacity(int64_t value) { FValues.CardCapacity = value; }
  int64_t CardFreeBytes() const { return FValues.CardFreeBytes; }
  void SetCardFreeBytes(int64_t value) { FValues.CardFreeBytes = value; }
  TzelDeviceFileList& DeviceFileList() { return FDeviceFileList; }
  const TzelDeviceFileList& DeviceFileList() const { return FDeviceFileList; }
  QStringList GetFontsList() const { return FDeviceFileList.GetFontList(); }
  QStringList GetImagesList() const { return FDeviceFileList.GetIMGList(); }
  QStringList GetLabelsList() const { return FDeviceFileList.GetLabelList(); }
  QStringList GetMiscList() const { return FDeviceFileList.GetMiscList(); }

  // The configuration on the printer's web interface, created on first use. Null without a device.
  TzelDirectPrinterCGIConfiguration* GetCGIConfig();

  // Copies everything except the web configuration, the time of the last report and the number of
  // failures.
  void Assign(const TzelDeviceStatus& source) override;

 private:
  struct TValues {
    TAtomicValue<bool> Online;
    TAtomicValue<int> Error;
    TAtomicValue<bool> HasJob;
    QString CurrentJobName;
    TAtomicValue<int> LabelsToPrint;
    TAtomicValue<bool> InterpreterActive;
    TAtomicValue<bool> InFormFeed;
    TAtomicValue<bool> StartSignal;
    TAtomicValue<bool> PadPaused;
    TAtomicValue<bool> ExternalPause;
    TAtomicValue<double> LabelDistance = -1.0;
    TAtomicValue<bool> PaperSynchronized;
    TAtomicValue<bool> PaperWarning;
    TAtomicValue<double> RibbonDiameter;
    TAtomicValue<bool> RibbonWarning;
    TAtomicValue<bool> CleaningNeeded;
    TAtomicValue<bool> LabelInPeelPos;
    TAtomicValue<bool> LabelAtVacuumPad;
    TAtomicValue<bool> ApplicatorReady;
    QString PrinterModel;
    TAtomicValue<double> FirmVersion;
    QString FirmReleaseDate;
    QDateTime PrinterDateTime;
    QString WinfResponse;
    QString CommIPAddress;
    TAtomicValue<int> CommIPPort;
    TAtomicValue<TruvoStatus> RuvoStatus;
    TAtomicValue<int> RuvoLine = -1;
    TAtomicValue<int> FreeMemory;
    TAtomicValue<TzelDeviceMemory> MemoryCardType;
    QString CardName;
    TAtomicValue<int64_t> CardCapacity;
    TAtomicValue<int64_t> CardFreeBytes;
  };

  const char* StateText() const;

  TValues FValues;
  TzelDeviceFileList FDeviceFileList;
  std::unique_ptr<TzelDirectPrinterCGIConfiguration> FCGIConfig;
};

}  // namespace orv
