// A diode-pumped laser, with the settings of its head. Changes of these settings are not reported.
#pragma once

#include "model/devices/lasers/dpl_parameters.h"
#include "model/devices/lasers/dpl_status.h"
#include "model/devices/lasers/laser_device.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelDPLLaserDevice : public TzelLaserDevice {
 public:
  static const TzelDeviceClass kClass;

  TzelDPLLaserDevice();
  const TzelDeviceClass& GetDeviceClass() const override { return kClass; }
  TzelDPLLaserDeviceStatus* GetDeviceStatus() const override { return &FLaserStatus; }
  TzelDPLLaserDeviceStatus& LaserStatus() const { return FLaserStatus; }

  int GetResolutionX() const override { return kResolution; }
  int GetResolutionY() const override { return kResolution; }
  bool IsUSBGeneration() const;

  TzelDPLPowerWindow& PowerWindow() { return FHead.PowerWindow; }
  // A maximum outside 0 to 100 percent becomes 100. Then a minimum that is negative or above the
  // maximum becomes 0.
  void SetPowerWindow(const TzelDPLPowerWindow& value);
  TzelDPLCornerDelay& CornerDelay() { return FHead.CornerDelay; }
  TzelDPLJumpDelays& JumpDelays() { return FHead.JumpDelays; }

  double Increment() const { return FHead.Increment; }
  void SetIncrement(double value) { FHead.Increment = value; }
  double PincushionValueX() const { return FHead.PincushionValueX; }
  void SetPincushionValueX(double value) { FHead.PincushionValueX = value; }
  double PincushionValueY() const { return FHead.PincushionValueY; }
  void SetPincushionValueY(double value) { FHead.PincushionValueY = value; }
  double IdlePower() const { return FHead.IdlePower; }
  void SetIdlePower(double value) { FHead.IdlePower = value; }
  double HPGL_um() const { return FHead.HPGL_um; }
  void SetHPGL_um(double value) { FHead.HPGL_um = value; }
  bool UsePincushionX() const { return FHead.UsePincushionX; }
  void SetUsePincushionX(bool value) { FHead.UsePincushionX = value; }
  bool UsePincushionY() const { return FHead.UsePincushionY; }
  void SetUsePincushionY(bool value) { FHead.UsePincushionY = value; }
  bool MirrorX() const { return FHead.MirrorX; }
  void SetMirrorX(bool value) { FHead.MirrorX = value; }
  bool MirrorY() const { return FHead.MirrorY; }
  void SetMirrorY(bool value) { FHead.MirrorY = value; }
  bool AutoFirstPulseSuppression() const { return FHead.AutoFirstPulseSuppression; }
  void SetAutoFirstPulseSuppression(bool value) { FHead.AutoFirstPulseSuppression = value; }
  bool ZeroPowerAfterMark() const { return FHead.ZeroPowerAfterMark; }
  void SetZeroPowerAfterMark(bool value) { FHead.ZeroPowerAfterMark = value; }
  bool ShutterLock() const { return FHead.ShutterLock; }
  void SetShutterLock(bool value) { FHead.ShutterLock = value; }
  bool PilotLaser() const { return FHead.PilotLaser; }
  void SetPilotLaser(bool value) { FHead.PilotLaser = value; }
  // The pilot offsets and FirstOnDelay are not stored in files.
  double PilotOffsetX() const { return FHead.PilotOffsetX; }
  void SetPilotOffsetX(double value) { FHead.PilotOffsetX = value; }
  double PilotOffsetY() const { return FHead.PilotOffsetY; }
  void SetPilotOffsetY(double value) { FHead.PilotOffsetY = value; }
  int FirstOnDelay() const { return FHead.FirstOnDelay; }
  void SetFirstOnDelay(int value) { FHead.FirstOnDelay = value; }

  void Assign(const TzelCustomDevice& source, bool statusCopy, bool copyID) override;
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  static constexpr int kResolution = 600;

  struct THead {
    TzelDPLPowerWindow PowerWindow;
    TzelDPLCornerDelay CornerDelay;
    TzelDPLJumpDelays JumpDelays;
    double Increment = 1.75;
    double PincushionValueX = 15;
    double PincushionValueY = 15;
    double IdlePower = 0;
    double HPGL_um = 25.4;
    bool UsePincushionX = false;
    bool UsePincushionY = true;
    bool MirrorX = false;
    bool MirrorY = true;
    bool AutoFirstPulseSuppression = false;
    bool ZeroPowerAfterMark = false;
    bool ShutterLock = false;
    bool PilotLaser = false;
    double PilotOffsetX = 0;
    double PilotOffsetY = 0;
    int FirstOnDelay = 100;
  };

  THead FHead;
  mutable TzelDPLLaserDeviceStatus FLaserStatus{this};
};

}  // namespace orv
