// The settings with which a diode-pumped laser hatches closed areas, in up to four passes.
#pragma once

#include "model/document/laser/laser_part.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelDPLFillParamsStruct : public TStoredPart<TzelDPLFillParamsStruct> {
 public:
  using TStoredPart::TStoredPart;

  bool UseThisFill() const { return FValues.UseThisFill; }
  void SetUseThisFill(bool value) { SetRecorded(*this, FValues.UseThisFill, value, "UseThisFill"); }
  float FillSpacing() const { return FValues.FillSpacing; }
  void SetFillSpacing(float value) {
    SetRecorded(*this, FValues.FillSpacing, value, "Fillspacing");
  }
  int Slope() const { return FValues.Slope; }
  void SetSlope(int value) { SetRecorded(*this, FValues.Slope, value, "Slope"); }

  void Assign(const TzelDPLFillParamsStruct& source);
  const TPropertyTable& Published() const override;

 private:
  friend TStoredPart;
  static void Fields(auto& self, auto field) {
    field("UseThisFill", self.FValues.UseThisFill);
    field("Fillspacing", self.FValues.FillSpacing);
    field("Slope", self.FValues.Slope);
  }

  struct {
    bool UseThisFill = false;
    float FillSpacing = 0.15f;
    int Slope = 0;
  } FValues;
};

class ZELOBJECTSDB_EXPORT TzelDPLFillParams : public TStoredPart<TzelDPLFillParams> {
 public:
  using TStoredPart::TStoredPart;

  bool Bidirectional() const { return FValues.Bidirectional; }
  void SetBidirectional(bool value) {
    SetRecorded(*this, FValues.Bidirectional, value, "Bidirectional");
  }
  bool MarkFill() const { return FValues.MarkFill; }
  void SetMarkFill(bool value) { SetRecorded(*this, FValues.MarkFill, value, "MarkFill"); }
  bool MarkOutline() const { return FValues.MarkOutline; }
  void SetMarkOutline(bool value) { SetRecorded(*this, FValues.MarkOutline, value, "MarkOutline"); }
  TzelDPLFillParamsStruct& Fill1() { return FFill1; }
  TzelDPLFillParamsStruct& Fill2() { return FFill2; }
  TzelDPLFillParamsStruct& Fill3() { return FFill3; }
  TzelDPLFillParamsStruct& Fill4() { return FFill4; }

  void Assign(const TzelDPLFillParams& source);
  const TPropertyTable& Published() const override;

 private:
  friend TStoredPart;
  static void Fields(auto& self, auto field) {
    field("Bidirectional", self.FValues.Bidirectional);
    field("MarkFill", self.FValues.MarkFill);
    field("MarkOutline", self.FValues.MarkOutline);
    field.Part("FillParameters1", "TzelDPLFillParamsStruct", self.FFill1);
    field.Part("FillParameters2", "TzelDPLFillParamsStruct", self.FFill2);
    field.Part("FillParameters3", "TzelDPLFillParamsStruct", self.FFill3);
    field.Part("FillParameters4", "TzelDPLFillParamsStruct", self.FFill4);
  }

  struct {
    bool Bidirectional = false;
    bool MarkFill = false;
    bool MarkOutline = true;
  } FValues;
  TzelDPLFillParamsStruct FFill1{this};
  TzelDPLFillParamsStruct FFill2{this};
  TzelDPLFillParamsStruct FFill3{this};
  TzelDPLFillParamsStruct FFill4{this};
};

}  // namespace orv
