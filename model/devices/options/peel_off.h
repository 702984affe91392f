// Options that remove labels from their liner. Lengths are in millimetres and times in
// milliseconds. They are limited to the range of the model.
#pragma once

#include "model/devices/device/device_option.h"

namespace orv {

struct ZELOBJECTSDB_EXPORT TPeelOffSettings {
  bool PeelOff = false;
  double PeelOffOffset = 0;

  static void Fields(auto& self, auto field) {
    field("PeelOff", self.PeelOff);
    field("PeelOffOffset", self.PeelOffOffset);
  }
};

class ZELOBJECTSDB_EXPORT TzelOptionPeelOff : public TOptionWith<TPeelOffSettings> {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionPeelOff(TzelDeviceOptions* owner = nullptr)
      : TWithSettings(owner, TzelDeviceOptionFamily::zeloPeelOff) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }

  bool PeelOff() const { return FSettings.PeelOff; }
  void SetPeelOff(bool value);
  double PeelOffOffset() const { return FSettings.PeelOffOffset; }
  void SetPeelOffOffset(double value);

  void InitDefaultValues() override;

 protected:
  using TWithSettings::TWithSettings;
};

struct ZELOBJECTSDB_EXPORT TApplicatorSettings {
  int StartDelayPrint = 0;
  int LockTime = 0;
  int StopDelaySupportAir = 0;
  int StartDelaySupportAir = 0;
  int BlowTime = 0;

  static void Fields(auto& self, auto field) {
    field("StartDelayPrint", self.StartDelayPrint);
    field("LockTime", self.LockTime);
    field("StopDelaySupportAir", self.StopDelaySupportAir);
    field("StartDelaySupportAir", self.StartDelaySupportAir);
    field("BlowTime", self.BlowTime);
  }
};

// An option that stamps or blows the label onto the goods.
class ZELOBJECTSDB_EXPORT TzelOptionApplicator
    : public TOptionWith<TApplicatorSettings, TzelOptionPeelOff> {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionApplicator(TzelDeviceOptions* owner = nullptr)
      : TWithSettings(owner, TzelDeviceOptionFamily::zeloApplicator) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }

  int StartDelayPrint() const { return FSettings.StartDelayPrint; }
  void SetStartDelayPrint(int value);
  int LockTime() const { return FSettings.LockTime; }
  void SetLockTime(int value);
  int StopDelaySupportAir() const { return FSettings.StopDelaySupportAir; }
  void SetStopDelaySupportAir(int value);
  int StartDelaySupportAir() const { return FSettings.StartDelaySupportAir; }
  void SetStartDelaySupportAir(int value);
  int BlowTime() const { return FSettings.BlowTime; }
  void SetBlowTime(int value);

  void InitDefaultValues() override;
};

struct ZELOBJECTSDB_EXPORT TBeltApplicatorSettings {
  int StartDelayPrint = 0;
  int ConveyorSpeed = 0;
  double ApplyRunning = 0;
  double LabelPosition = 0;

  static void Fields(auto& self, auto field) {
    field("StartDelayPrint", self.StartDelayPrint);
    field("ConveyorSpeed", self.ConveyorSpeed);
    field("ApplyRunningDelay", self.ApplyRunning);
    field("LabelPositionDelay", self.LabelPosition);
  }
};

// An option that applies labels to goods on a conveyor belt.
class ZELOBJECTSDB_EXPORT TzelOptionBeltApplicator
    : public TOptionWith<TBeltApplicatorSettings, TzelOptionPeelOff> {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionBeltApplicator(TzelDeviceOptions* owner = nullptr)
      : TWithSettings(owner, TzelDeviceOptionFamily::zeloBeltApplicator) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }

  int StartDelayPrint() const { return FSettings.StartDelayPrint; }
  void SetStartDelayPrint(int value);
  // The speed of the conveyor belt in millimetres a second.
  int ConveyorSpeed() const { return FSettings.ConveyorSpeed; }
  void SetConveyorSpeed(int value);
  double ApplyRunning() const { return FSettings.ApplyRunning; }
  void SetApplyRunning(double value);
  double LabelPosition() const { return FSettings.LabelPosition; }
  void SetLabelPosition(double value);

  void InitDefaultValues() override;
};

struct ZELOBJECTSDB_EXPORT TVerifierSettings {
  double ScannerStart = 0;

  static void Fields(auto& self, auto field) { field("ScanStart", self.ScannerStart); }
};

// An option that reads the printed barcode back.
class ZELOBJECTSDB_EXPORT TzelOptionVerifier
    : public TOptionWith<TVerifierSettings, TzelOptionPeelOff> {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionVerifier(TzelDeviceOptions* owner = nullptr)
      : TWithSettings(owner, TzelDeviceOptionFamily::zeloBarcodeVerifier) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }

  double ScannerStart() const { return FSettings.ScannerStart; }
  void SetScannerStart(double value) { Set(FSettings.ScannerStart, value); }
};

}  // namespace orv
