// The status that a diode-pumped laser has reported. It is never copied.
#pragma once

#include "model/devices/device/device_status.h"

namespace orv {

enum class TDPLLaserConnectionState {
  dplcsNotAvailable,
  dplcsDisconnected,
  dplcsConnected,
  dplcsReady,
  dplcsBusy,
};
enum class TDPLLaserState { dpllsOff, dpllsOn, dpllsNotReady, dpllsReady };
enum class TDPLStatusValue { dplsvOK, dplsvWarning, dplsvBad };

class ZELOBJECTSDB_EXPORT TzelDPLLaserDeviceStatus : public TzelDeviceStatus {
 public:
  explicit TzelDPLLaserDeviceStatus(TzelCustomDevice* device = nullptr)
      : TzelDeviceStatus(device) {}

  bool GetOnline() const override;
  void SetOnline(bool value) override;
  // Returns 1 if MasterError reports a warning or an error, otherwise 0.
  int GetError() const override { return MasterError() != TDPLStatusValue::dplsvOK; }
  void SetError(int) override {}

  // The setters keep the two states consistent: a laser without a connection is off, and the
  // connection of a ready laser is ready.
  TDPLLaserConnectionState ConnectionState() const { return Locked(FConnectionState); }
  void SetConnectionState(TDPLLaserConnectionState value);
  TDPLLaserState LaserState() const { return Locked(FLaserState); }
  void SetLaserState(TDPLLaserState value);

  int NbOfObjects() const { return FValues.NbOfObjects; }
  void SetNbOfObjects(int value) { FValues.NbOfObjects = value; }
  int ObjectIdx() const { return FValues.ObjectIdx; }
  void SetObjectIdx(int value) { FValues.ObjectIdx = value; }
  bool Chamber() const { return FValues.Chamber; }
  void SetChamber(bool value) { FValues.Chamber = value; }
  bool Interlock() const { return FValues.Interlock; }
  void SetInterlock(bool value) { FValues.Interlock = value; }
  bool Pilot() const { return FValues.Pilot; }
  void SetPilot(bool value) { FValues.Pilot = value; }
  bool Shutter() const { return FValues.Shutter; }
  void SetShutter(bool value) { FValues.Shutter = value; }
  double Power() const { return FValues.Power; }
  void SetPower(double value) { FValues.Power = value; }
  TDPLStatusValue MasterError() const { return FValues.MasterError; }
  void SetMasterError(TDPLStatusValue value) { FValues.MasterError = value; }
  TDPLStatusValue CoolerStatus() const { return FValues.CoolerStatus; }
  void SetCoolerStatus(TDPLStatusValue value) { FValues.CoolerStatus = value; }
  TDPLStatusValue SourceStatus() const { return FValues.SourceStatus; }
  void SetSourceStatus(TDPLStatusValue value) { FValues.SourceStatus = value; }
  TDPLStatusValue SystemStatus() const { return FValues.SystemStatus; }
  void SetSystemStatus(TDPLStatusValue value) { FValues.SystemStatus = value; }

  // State words and readings as the laser reports them.
  uint32_t HeadControlStatus() const { return FValues.HeadControlStatus; }
  void SetHeadControlStatus(uint32_t value) { FValues.HeadControlStatus = value; }
  uint32_t DiodeDriverStatus() const { return FValues.DiodeDriverStatus; }
  void SetDiodeDriverStatus(uint32_t value) { FValues.DiodeDriverStatus = value; }
  uint32_t DiodeTempStatus() const { return FValues.DiodeTempStatus; }
  void SetDiodeTempStatus(uint32_t value) { FValues.DiodeTempStatus = value; }
  uint32_t LaserInterfaceStatus() const { return FValues.LaserInterfaceStatus; }
  void SetLaserInterfaceStatus(uint32_t value) { FValues.LaserInterfaceStatus = value; }
  uint32_t CrystalCtrlTempStatus() const { return FValues.CrystalCtrlTempStatus; }
  void SetCrystalCtrlTempStatus(uint32_t value) { FValues.CrystalCtrlTempStatus = value; }
  int DiodeDriverHours() const { return FValues.DiodeDriverHours; }
  void SetDiodeDriverHours(int value) { FValues.DiodeDriverHours = value; }
  int DiodeDriverMinutes() const { return FValues.DiodeDriverMinutes; }
  void SetDiodeDriverMinutes(int value) { FValues.DiodeDriverMinutes = value; }
  int DiodeDriverIValue() const { return FValues.DiodeDriverIValue; }
  void SetDiodeDriverIValue(int value) { FValues.DiodeDriverIValue = value; }
  int DiodeDriverIPreset() const { return FValues.DiodeDriverIPreset; }
  void SetDiodeDriverIPreset(int value) { FValues.DiodeDriverIPreset = value; }
  int DiodeTempCtrl() const { return FValues.DiodeTempCtrl; }
  void SetDiodeTempCtrl(int value) { FValues.DiodeTempCtrl = value; }
  int CrystalTempCtrl() const { return FValues.CrystalTempCtrl; }
  void SetCrystalTempCtrl(int value) { FValues.CrystalTempCtrl = value; }
  // Lasers of this kind report neither errors by number nor their firmware.
  int LastError() const { return 0; }
  QString Firmware() const { return {}; }

 private:
  struct TValues {
    TAtomicValue<int> NbOfObjects;
    TAtomicValue<int> ObjectIdx;
    TAtomicValue<bool> Chamber;
    TAtomicValue<bool> Interlock;
    TAtomicValue<bool> Pilot;
    TAtomicValue<bool> Shutter;
    TAtomicValue<double> Power;
    TAtomicValue<TDPLStatusValue> MasterError;
    TAtomicValue<TDPLStatusValue> CoolerStatus;
    TAtomicValue<TDPLStatusValue> SourceStatus;
    TAtomicValue<TDPLStatusValue> SystemStatus;
    TAtomicValue<uint32_t> HeadControlStatus;
    TAtomicValue<uint32_t> DiodeDriverStatus;
    TAtomicValue<uint32_t> DiodeTempStatus;
    TAtomicValue<uint32_t> LaserInterfaceStatus;
    TAtomicValue<uint32_t> CrystalCtrlTempStatus;
    TAtomicValue<int> DiodeDriverHours;
    TAtomicValue<int> DiodeDriverMinutes;
    TAtomicValue<int> DiodeDriverIValue;
    TAtomicValue<int> DiodeDriverIPreset;
    TAtomicValue<int> DiodeTempCtrl;
    TAtomicValue<int> CrystalTempCtrl;
  };

  TDPLLaserConnectionState FConnectionState{};
  TDPLLaserState FLaserState{};
  TValues FValues;
};

}  // namespace orv
