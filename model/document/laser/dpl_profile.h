// How a diode-pumped laser marks: power, speed and delays of a pass, and the wobble of the beam.
// The numbers are in the units of the marking output.
#pragma once

#include "model/document/laser/dpl_fill.h"
#include "model/document/parts/collection.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelDPLWobbleParams : public TzelPersistent {
 public:
  using TzelPersistent::TzelPersistent;

  bool Enabled() const { return FValues.Enabled; }
  void SetEnabled(bool value) { SetRecorded(*this, FValues.Enabled, value, "Enabled"); }
  float Distance() const { return FValues.Distance; }
  void SetDistance(float value) { SetRecorded(*this, FValues.Distance, value, "Distance"); }
  int PolygonPoints() const { return FValues.PolygonPoints; }
  void SetPolygonPoints(int value) {
    SetRecorded(*this, FValues.PolygonPoints, value, "PolygonPoints");
  }
  float Width() const { return FValues.Width; }
  void SetWidth(float value) { SetRecorded(*this, FValues.Width, value, "Width"); }

  void Assign(const TzelDPLWobbleParams& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  static void Fields(auto& self, auto field);

  struct {
    bool Enabled = false;
    float Distance = 0;
    int PolygonPoints = 8;
    float Width = 0;
  } FValues;
};

class ZELOBJECTSDB_EXPORT TzelDPLLaserProfile : public TzelCollectionItem {
 public:
  using TzelCollectionItem::TzelCollectionItem;

  float Power() const { return FValues.Power; }
  void SetPower(float value) { SetRecorded(*this, FValues.Power, value, "Power"); }
  float Speed() const { return FValues.Speed; }
  void SetSpeed(float value) { SetRecorded(*this, FValues.Speed, value, "Speed"); }
  float Frequency() const { return FValues.Frequency; }
  void SetFrequency(float value) { SetRecorded(*this, FValues.Frequency, value, "Frequency"); }
  bool ZeroPowerAfterMark() const { return FValues.ZeroPowerAfterMark; }
  void SetZeroPowerAfterMark(bool value) {
    SetRecorded(*this, FValues.ZeroPowerAfterMark, value, "ZeroPowerAfterMark");
  }
  int PulseWidth() const { return FValues.PulseWidth; }
  void SetPulseWidth(int value) { SetRecorded(*this, FValues.PulseWidth, value, "PulseWidth"); }
  int LaserOnDelay() const { return FValues.LaserOnDelay; }
  void SetLaserOnDelay(int value) {
    SetRecorded(*this, FValues.LaserOnDelay, value, "LaserOnDelay");
  }
  int LaserOffDelay() const { return FValues.LaserOffDelay; }
  void SetLaserOffDelay(int value) {
    SetRecorded(*this, FValues.LaserOffDelay, value, "LaserOffDelay");
  }
  float ZAxis() const { return FValues.ZAxis; }
  void SetZAxis(float value) { SetRecorded(*this, FValues.ZAxis, value, "ZAxis"); }
  float JumpSpeed() const { return FValues.JumpSpeed; }
  void SetJumpSpeed(float value) { SetRecorded(*this, FValues.JumpSpeed, value, "JumpSpeed"); }
  bool UseAutoFirstPulse() const { return FValues.UseAutoFirstPulse; }
  void SetUseAutoFirstPulse(bool value) {
    SetRecorded(*this, FValues.UseAutoFirstPulse, value, "AutoFirstPulse");
  }
  int PowerWait() const { return FValues.PowerWait; }
  void SetPowerWait(int value) { SetRecorded(*this, FValues.PowerWait, value, "PowerWait"); }
  TzelDPLWobbleParams& Wobble() { return FWobble; }
  TzelDPLFillParams& Fill() { return FFill; }

  void Assign(const TzelDPLLaserProfile& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  static void Fields(auto& self, auto field);

  struct {
    float Power = 50;
    float Speed = 100;
    float Frequency = 4;
    bool ZeroPowerAfterMark = true;
    int PulseWidth = 15;
    int LaserOnDelay = 100;
    int LaserOffDelay = 100;
    float ZAxis = 0;
    float JumpSpeed = 5000;
    bool UseAutoFirstPulse = true;
    int PowerWait = 100;
  } FValues;
  TzelDPLWobbleParams FWobble{this};
  TzelDPLFillParams FFill{this};
};

}  // namespace orv
