// The settings with which a fibre laser marks: its passes, the wobble of its beam, and the hatching
// of closed areas.
#pragma once

#include "model/document/laser/laser_profile.h"

namespace orv {

enum class TzelFLFillStyle { zelFLfsParallel, zelFLfsCrossHatch, zelFLfsBidirectional };

class ZELOBJECTSDB_EXPORT TzelFLWobbleParams : public TStoredPart<TzelFLWobbleParams> {
 public:
  using TStoredPart::TStoredPart;

  int Frequency() const { return FValues.Frequency; }
  void SetFrequency(int value) { SetRecorded(*this, FValues.Frequency, value, "Frequency"); }
  float Width() const { return FValues.Width; }
  void SetWidth(float value) { SetRecorded(*this, FValues.Width, value, "Width"); }

  void Assign(const TzelFLWobbleParams& source);
  const TPropertyTable& Published() const override;

 private:
  friend TStoredPart;
  static void Fields(auto& self, auto field) {
    field("Frequency", self.FValues.Frequency);
    field("Width", self.FValues.Width);
  }

  struct {
    int Frequency = 0;
    float Width = 0;
  } FValues;
};

class ZELOBJECTSDB_EXPORT TzelFLFillParams : public TStoredPart<TzelFLFillParams> {
 public:
  using TStoredPart::TStoredPart;

  float FillSpacing() const { return FValues.FillSpacing; }
  void SetFillSpacing(float value) {
    SetRecorded(*this, FValues.FillSpacing, value, "Fillspacing");
  }
  TzelFLFillStyle Style() const { return FValues.Style; }
  void SetStyle(TzelFLFillStyle value) { SetRecorded(*this, FValues.Style, value, "Fillstyle"); }
  bool MarkFill() const { return FValues.MarkFill; }
  void SetMarkFill(bool value) { SetRecorded(*this, FValues.MarkFill, value, "MarkFill"); }
  bool MarkOutline() const { return FValues.MarkOutline; }
  void SetMarkOutline(bool value) { SetRecorded(*this, FValues.MarkOutline, value, "MarkOutline"); }
  int Slope1() const { return FValues.Slope1; }
  void SetSlope1(int value) { SetRecorded(*this, FValues.Slope1, value, "Slope"); }
  int Slope2() const { return FValues.Slope2; }
  void SetSlope2(int value) { SetRecorded(*this, FValues.Slope2, value, "Slope"); }

  void Assign(const TzelFLFillParams& source);
  void LoadFromXML(pugi::xml_node node) override;
  const TPropertyTable& Published() const override;

 private:
  friend TStoredPart;
  static void Fields(auto& self, auto field) {
    field("Fillspacing", self.FValues.FillSpacing);
    field("Fillstyle", self.FValues.Style, TzelFLFillStyle::zelFLfsBidirectional);
    field("MarkFill", self.FValues.MarkFill);
    field("MarkOutline", self.FValues.MarkOutline);
    field("Slope1", self.FValues.Slope1);
    field("Slope2", self.FValues.Slope2);
  }

  struct {
    float FillSpacing = 0.15f;
    TzelFLFillStyle Style = TzelFLFillStyle::zelFLfsParallel;
    bool MarkFill = false;
    bool MarkOutline = true;
    int Slope1 = 0;
    int Slope2 = 90;
  } FValues;
};

class ZELOBJECTSDB_EXPORT TzelFLLaserProfile
    : public TStoredPart<TzelFLLaserProfile, TzelLaserProfile> {
 public:
  explicit TzelFLLaserProfile(TzelCustomCollection& collection);

  int MarkDelay() const { return FValues.MarkDelay; }
  void SetMarkDelay(int value) { SetRecorded(*this, FValues.MarkDelay, value, "MarkDelay"); }
  int PolygonDelay() const { return FValues.PolygonDelay; }
  void SetPolygonDelay(int value) {
    SetRecorded(*this, FValues.PolygonDelay, value, "PolygonDelay");
  }
  int JumpDelay() const { return FValues.JumpDelay; }
  void SetJumpDelay(int value) { SetRecorded(*this, FValues.JumpDelay, value, "JumpDelay"); }
  int VariableJumpDelay() const { return FValues.VariableJumpDelay; }
  void SetVariableJumpDelay(int value) {
    SetRecorded(*this, FValues.VariableJumpDelay, value, "VariableJumpDelay");
  }
  float VariableJumpLength() const { return FValues.VariableJumpLength; }
  void SetVariableJumpLength(float value) {
    SetRecorded(*this, FValues.VariableJumpLength, value, "VariableJumpLength");
  }
  TzelFLWobbleParams& Wobble() { return FWobble; }

  void Assign(const TzelFLLaserProfile& source);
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
    field("MarkDelay", self.FValues.MarkDelay);
    field("PolygonDelay", self.FValues.PolygonDelay);
    field("ZAxis", self.FCommon.ZAxis);
    field("JumpSpeed", self.FCommon.JumpSpeed);
    field("JumpDelay", self.FValues.JumpDelay);
    field("VariableJumpDelay", self.FValues.VariableJumpDelay);
    field("VariableJumpLength", self.FValues.VariableJumpLength);
    field.Part("Wobble", "TzelFLWobbleParams", self.FWobble);
  }

  struct {
    int MarkDelay = 230;
    int PolygonDelay = 30;
    int JumpDelay = 180;
    int VariableJumpDelay = 0;
    float VariableJumpLength = 0;
  } FValues;
  TzelFLWobbleParams FWobble{this};
};

}  // namespace orv
