// The options that cut labels. Offsets are millimetres, kept within the model's limits.
#pragma once

#include "model/devices/device/device_option.h"

namespace orv {

struct ZELOBJECTSDB_EXPORT TCutterSettings {
  int CutterAmount = 0;
  double CutterDisp1 = 0;
  double CutterDisp2 = 0;
  bool CutBeforeJob = false;
  double CutBeforeJobOffset = 0;

  static void Fields(auto& self, auto field) {
    field("Amount", self.CutterAmount);
    field("Disp1", self.CutterDisp1);
    field("Disp2", self.CutterDisp2);
    field("CutBeforeJob", self.CutBeforeJob);
    field("CutBeforeJobOffset", self.CutBeforeJobOffset);
  }
};

class ZELOBJECTSDB_EXPORT TzelOptionCutter : public TOptionWith<TCutterSettings> {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionCutter(TzelDeviceOptions* owner = nullptr)
      : TWithSettings(owner, TzelDeviceOptionFamily::zeloCutter) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }

  // The number of labels after which the printer cuts; -1 to cut after the batch.
  int CutterAmount() const { return FSettings.CutterAmount; }
  void SetCutterAmount(int value) { Set(FSettings.CutterAmount, value); }
  double CutterDisp1() const { return FSettings.CutterDisp1; }
  void SetCutterDisp1(double value);
  double CutterDisp2() const { return FSettings.CutterDisp2; }
  void SetCutterDisp2(double value);
  bool CutBeforeJob() const { return FSettings.CutBeforeJob; }
  void SetCutBeforeJob(bool value) { FSettings.CutBeforeJob = value; }
  double CutBeforeJobOffset() const { return FSettings.CutBeforeJobOffset; }
  void SetCutBeforeJobOffset(double value);

  void InitDefaultValues() override;

 protected:
  using TWithSettings::TWithSettings;
};

struct ZELOBJECTSDB_EXPORT TPerforatorSettings {
  bool ActivatePerforator = false;
  int PerforatingDepth = 0;
  bool PerforateBeforeJob = false;
  double PerforateBeforeJobOffset = 0;
  double PerforatorDisp1 = 0;

  static void Fields(auto& self, auto field) {
    field("PerforatorActivated", self.ActivatePerforator);
    field("PerforatingDepth", self.PerforatingDepth);
    field("PerforateBeforeJob", self.PerforateBeforeJob);
    field("PerforateBeforeJobOffset", self.PerforateBeforeJobOffset);
    field("PerforatorDisp1", self.PerforatorDisp1);
  }
};

// A cutter that can also perforate.
class ZELOBJECTSDB_EXPORT TzelOptionPerforator
    : public TOptionWith<TPerforatorSettings, TzelOptionCutter> {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionPerforator(TzelDeviceOptions* owner = nullptr)
      : TWithSettings(owner, TzelDeviceOptionFamily::zeloPerforator) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }

  bool ActivatePerforator() const { return FSettings.ActivatePerforator; }
  void SetActivatePerforator(bool value) { FSettings.ActivatePerforator = value; }
  int PerforatingDepth() const { return FSettings.PerforatingDepth; }
  void SetPerforatingDepth(int value);
  bool PerforateBeforeJob() const { return FSettings.PerforateBeforeJob; }
  void SetPerforateBeforeJob(bool value) { FSettings.PerforateBeforeJob = value; }
  double PerforateBeforeJobOffset() const { return FSettings.PerforateBeforeJobOffset; }
  void SetPerforateBeforeJobOffset(double value);
  // Kept within the limits of CutterDisp1.
  double PerforatorDisp1() const { return FSettings.PerforatorDisp1; }
  void SetPerforatorDisp1(double value);

  void InitDefaultValues() override;
};

struct ZELOBJECTSDB_EXPORT TLabelMarkerSettings {
  QString SerialPort = QStringLiteral("COM1");

  static void Fields(auto& self, auto field) { field("SerialPort", self.SerialPort); }
};

// An option that feeds label material through a laser and cuts it.
class ZELOBJECTSDB_EXPORT TzelOptionLabelMarker
    : public TOptionWith<TLabelMarkerSettings, TzelOptionCutter> {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionLabelMarker(TzelDeviceOptions* owner = nullptr)
      : TWithSettings(
            owner, TzelDeviceOptionFamily::zeloLaserPeripheral,
            TzelDeviceTypes{TzelDeviceType::zeldtFLLaser, TzelDeviceType::zeldtDPLLaser}) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }

  const QString& SerialPort() const { return FSettings.SerialPort; }
  void SetSerialPort(const QString& value) { SetOnDevice(FSettings.SerialPort, value, value); }
};

}  // namespace orv
