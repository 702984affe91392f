// How a fibre laser marks: power, speed and delays of a pass, the wobble of the beam, and the
// hatching of closed areas. The numbers are in the units of the marking output.
#pragma once

#include "model/document/parts/collection.h"
#include "model/document/parts/recorded.h"

namespace orv {

enum class TzelFLFillStyle { zelFLfsParallel, zelFLfsCrossHatch, zelFLfsBidirectional };

class ZELOBJECTSDB_EXPORT TzelFLWobbleParams : public TzelPersistent {
 public:
  using TzelPersistent::TzelPersistent;

  int Frequency() const { return FValues.Frequency; }
  void SetFrequency(int value) { SetRecorded(*this, FValues.Frequency, value, "Frequency"); }
  float Width() const { return FValues.Width; }
  void SetWidth(float value) { SetRecorded(*this, FValues.Width, value, "Width"); }

  void Assign(const TzelFLWobbleParams& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  static void Fields(auto& self, auto field);

  struct {
    int Frequency = 0;
    float Width = 0;
  } FValues;
};

class ZELOBJECTSDB_EXPORT TzelFLFillParams : public TzelPersistent {
 public:
  using TzelPersistent::TzelPersistent;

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
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  static void Fields(auto& self, auto field);

  struct {
    float FillSpacing = 0.15f;
    TzelFLFillStyle Style = TzelFLFillStyle::zelFLfsParallel;
    bool MarkFill = false;
    bool MarkOutline = true;
    int Slope1 = 0;
    int Slope2 = 90;
  } FValues;
};

class ZELOBJECTSDB_EXPORT TzelFLLaserProfile : public TzelCollectionItem {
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
  int MarkDelay() const { return FValues.MarkDelay; }
  void SetMarkDelay(int value) { SetRecorded(*this, FValues.MarkDelay, value, "MarkDelay"); }
  int PolygonDelay() const { return FValues.PolygonDelay; }
  void SetPolygonDelay(int value) {
    SetRecorded(*this, FValues.PolygonDelay, value, "PolygonDelay");
  }
  float ZAxis() const { return FValues.ZAxis; }
  void SetZAxis(float value) { SetRecorded(*this, FValues.ZAxis, value, "ZAxis"); }
  float JumpSpeed() const { return FValues.JumpSpeed; }
  void SetJumpSpeed(float value) { SetRecorded(*this, FValues.JumpSpeed, value, "JumpSpeed"); }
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
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  static void Fields(auto& self, auto field);

  struct {
    float Power = 50;
    float Speed = 100;
    float Frequency = 22;
    bool ZeroPowerAfterMark = false;
    int PulseWidth = 22;
    int LaserOnDelay = -100;
    int LaserOffDelay = 40;
    int MarkDelay = 230;
    int PolygonDelay = 30;
    float ZAxis = 0;
    float JumpSpeed = 5000;
    int JumpDelay = 180;
    int VariableJumpDelay = 0;
    float VariableJumpLength = 0;
  } FValues;
  TzelFLWobbleParams FWobble{this};
};

}  // namespace orv
