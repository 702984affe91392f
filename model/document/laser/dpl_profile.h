// The settings with which a diode-pumped laser marks: its passes and the wobble of its beam.
#pragma once

#include "model/document/laser/dpl_fill.h"
#include "model/document/laser/laser_profile.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelDPLWobbleParams : public TStoredPart<TzelDPLWobbleParams> {
 public:
  using TStoredPart::TStoredPart;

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
  const TPropertyTable& Published() const override;

 private:
  friend TStoredPart;
  static void Fields(auto& self, auto field) {
    field("Enabled", self.FValues.Enabled);
    field("Distance", self.FValues.Distance);
    field("PolygonPoints", self.FValues.PolygonPoints);
    field("Width", self.FValues.Width);
  }

  struct {
    bool Enabled = false;
    float Distance = 0;
    int PolygonPoints = 8;
    float Width = 0;
  } FValues;
};

class ZELOBJECTSDB_EXPORT TzelDPLLaserProfile
    : public TStoredPart<TzelDPLLaserProfile, TzelLaserProfile> {
 public:
  explicit TzelDPLLaserProfile(TzelCustomCollection& collection);

  bool UseAutoFirstPulse() const { return FValues.UseAutoFirstPulse; }
  void SetUseAutoFirstPulse(bool value) {
    SetRecorded(*this, FValues.UseAutoFirstPulse, value, "AutoFirstPulse");
  }
  int PowerWait() const { return FValues.PowerWait; }
  void SetPowerWait(int value) { SetRecorded(*this, FValues.PowerWait, value, "PowerWait"); }
  TzelDPLWobbleParams& Wobble() { return FWobble; }
  TzelDPLFillParams& Fill() { return FFill; }

  void Assign(const TzelDPLLaserProfile& source);
  const TPropertyTable& Published() const override;

 private:
  friend TStoredPart;
  static void Fields(auto& self, auto field) {
    field("Power", self.FCommon.Power);
    field("Speed", self.FCommon.Speed);
    field("Frequency", self.FCommon.Frequency);
    field("ZeroPowerAfterMark", self.FCommon.ZeroPowerAfterMark);
    field("PulseWidth", self.FCommon.PulseWidth);
    field("LaserOnDelay", self.FCommon.LaserOnDelay);
    field("LaserOffDelay", self.FCommon.LaserOffDelay);
    field("ZAxis", self.FCommon.ZAxis);
    field("JumpSpeed", self.FCommon.JumpSpeed);
    field("UseAutoFirstPulse", self.FValues.UseAutoFirstPulse);
    field("PowerWait", self.FValues.PowerWait);
    field.Part("Wobble", "TzelDPLWobbleParams", self.FWobble);
    field.Part("Fill", "TzelDPLFillParams", self.FFill);
  }

  struct {
    bool UseAutoFirstPulse = true;
    int PowerWait = 100;
  } FValues;
  TzelDPLWobbleParams FWobble{this};
  TzelDPLFillParams FFill{this};
};

}  // namespace orv
