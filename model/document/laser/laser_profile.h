// The settings of a marking pass that both kinds of laser have. The numbers are in the units of the
// marking output.
#pragma once

#include "model/document/laser/laser_part.h"
#include "model/document/parts/collection.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelLaserProfile : public TzelCollectionItem {
 public:
  struct TCommon {
    float Power = 50;
    float Speed = 100;
    float Frequency = 0;
    bool ZeroPowerAfterMark = false;
    int PulseWidth = 0;
    int LaserOnDelay = 0;
    int LaserOffDelay = 0;
    float ZAxis = 0;
    float JumpSpeed = 5000;
  };

  TzelLaserProfile(TzelCustomCollection& collection, const TCommon& defaults)
      : TzelCollectionItem(collection), FCommon(defaults) {}

  float Power() const { return FCommon.Power; }
  void SetPower(float value) { SetRecorded(*this, FCommon.Power, value, "Power"); }
  float Speed() const { return FCommon.Speed; }
  void SetSpeed(float value) { SetRecorded(*this, FCommon.Speed, value, "Speed"); }
  float Frequency() const { return FCommon.Frequency; }
  void SetFrequency(float value) { SetRecorded(*this, FCommon.Frequency, value, "Frequency"); }
  bool ZeroPowerAfterMark() const { return FCommon.ZeroPowerAfterMark; }
  void SetZeroPowerAfterMark(bool value) {
    SetRecorded(*this, FCommon.ZeroPowerAfterMark, value, "ZeroPowerAfterMark");
  }
  int PulseWidth() const { return FCommon.PulseWidth; }
  void SetPulseWidth(int value) { SetRecorded(*this, FCommon.PulseWidth, value, "PulseWidth"); }
  int LaserOnDelay() const { return FCommon.LaserOnDelay; }
  void SetLaserOnDelay(int value) {
    SetRecorded(*this, FCommon.LaserOnDelay, value, "LaserOnDelay");
  }
  int LaserOffDelay() const { return FCommon.LaserOffDelay; }
  void SetLaserOffDelay(int value) {
    SetRecorded(*this, FCommon.LaserOffDelay, value, "LaserOffDelay");
  }
  float ZAxis() const { return FCommon.ZAxis; }
  void SetZAxis(float value) { SetRecorded(*this, FCommon.ZAxis, value, "ZAxis"); }
  float JumpSpeed() const { return FCommon.JumpSpeed; }
  void SetJumpSpeed(float value) { SetRecorded(*this, FCommon.JumpSpeed, value, "JumpSpeed"); }

  const TPropertyTable& Published() const override;

 protected:
  TCommon FCommon;
};

}  // namespace orv
