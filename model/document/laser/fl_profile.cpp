#include "model/document/laser/fl_profile.h"

#include "model/base/stored_fields.h"

namespace orv {
namespace {

constexpr const char* kFillStyleNames[] = {"zelFLfsParallel", "zelFLfsCrossHatch",
                                           "zelFLfsBidirectional"};

}  // namespace

void TzelFLWobbleParams::Fields(auto& self, auto field) {
  field("Frequency", self.FValues.Frequency);
  field("Width", self.FValues.Width);
}

void TzelFLWobbleParams::Assign(const TzelFLWobbleParams& source) {
  FValues = source.FValues;
}

void TzelFLWobbleParams::LoadFromXML(pugi::xml_node node) {
  TzelPersistent::LoadFromXML(node);
  Fields(*this, xml::TReader{node});
}

void TzelFLWobbleParams::SaveToXML(pugi::xml_node node) const {
  TzelPersistent::SaveToXML(node);
  Fields(*this, xml::TWriter{node});
}

const TPropertyTable& TzelFLWobbleParams::Published() const {
  using T = TzelFLWobbleParams;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Frequency, &T::SetFrequency>("Frequency", "Integer"),
      Publish<&T::Width, &T::SetWidth>("Width", "Single"),
  };
  static constexpr TPropertyTable kTable{"TzelFLWobbleParams", kProperties};
  return kTable;
}

void TzelFLFillParams::Fields(auto& self, auto field) {
  field("Fillspacing", self.FValues.FillSpacing);
  field("Fillstyle", self.FValues.Style, TzelFLFillStyle::zelFLfsBidirectional);
  field("MarkFill", self.FValues.MarkFill);
  field("MarkOutline", self.FValues.MarkOutline);
  field("Slope1", self.FValues.Slope1);
  field("Slope2", self.FValues.Slope2);
}

void TzelFLFillParams::Assign(const TzelFLFillParams& source) {
  FValues = source.FValues;
}

void TzelFLFillParams::LoadFromXML(pugi::xml_node node) {
  TzelPersistent::LoadFromXML(node);
  // Stays for a style that is none of ours.
  if (node.child("Fillstyle")) FValues.Style = TzelFLFillStyle::zelFLfsParallel;
  Fields(*this, xml::TReader{node});
}

void TzelFLFillParams::SaveToXML(pugi::xml_node node) const {
  TzelPersistent::SaveToXML(node);
  Fields(*this, xml::TWriter{node});
}

const TPropertyTable& TzelFLFillParams::Published() const {
  using T = TzelFLFillParams;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::FillSpacing, &T::SetFillSpacing>("FillSpacing", "Single"),
      Publish<&T::Style, &T::SetStyle>("Style", "TzelFLFillStyle", "", kFillStyleNames),
      Publish<&T::MarkFill, &T::SetMarkFill>("MarkFill", "Boolean", "", kBooleanNames),
      Publish<&T::MarkOutline, &T::SetMarkOutline>("MarkOutline", "Boolean", "", kBooleanNames),
      Publish<&T::Slope1, &T::SetSlope1>("Slope1", "Integer"),
      Publish<&T::Slope2, &T::SetSlope2>("Slope2", "Integer"),
  };
  static constexpr TPropertyTable kTable{"TzelFLFillParams", kProperties};
  return kTable;
}

void TzelFLLaserProfile::Fields(auto& self, auto field) {
  field("Power", self.FValues.Power);
  field("Speed", self.FValues.Speed);
  field("Frequency", self.FValues.Frequency);
  field("ZeroPowerAfterMark", self.FValues.ZeroPowerAfterMark);
  field("PulseWidth", self.FValues.PulseWidth);
  field("LaserOnDelay", self.FValues.LaserOnDelay);
  field("LaserOffDelay", self.FValues.LaserOffDelay);
  field("MarkDelay", self.FValues.MarkDelay);
  field("PolygonDelay", self.FValues.PolygonDelay);
  field("ZAxis", self.FValues.ZAxis);
  field("JumpSpeed", self.FValues.JumpSpeed);
  field("JumpDelay", self.FValues.JumpDelay);
  field("VariableJumpDelay", self.FValues.VariableJumpDelay);
  field("VariableJumpLength", self.FValues.VariableJumpLength);
  field.Part("Wobble", "TzelFLWobbleParams", self.FWobble);
}

void TzelFLLaserProfile::Assign(const TzelFLLaserProfile& source) {
  FValues = source.FValues;
  FWobble.Assign(source.FWobble);
}

void TzelFLLaserProfile::LoadFromXML(pugi::xml_node node) {
  TzelCollectionItem::LoadFromXML(node);
  Fields(*this, xml::TReader{node});
}

void TzelFLLaserProfile::SaveToXML(pugi::xml_node node) const {
  TzelCollectionItem::SaveToXML(node);
  Fields(*this, xml::TWriter{node});
}

const TPropertyTable& TzelFLLaserProfile::Published() const {
  using T = TzelFLLaserProfile;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Power, &T::SetPower>("Power", "Single"),
      Publish<&T::Speed, &T::SetSpeed>("Speed", "Single"),
      Publish<&T::Frequency, &T::SetFrequency>("Frequency", "Single"),
      Publish<&T::ZeroPowerAfterMark, &T::SetZeroPowerAfterMark>("ZeroPowerAfterMark", "Boolean",
                                                                 "", kBooleanNames),
      Publish<&T::PulseWidth, &T::SetPulseWidth>("PulseWidth", "Integer"),
      Publish<&T::LaserOnDelay, &T::SetLaserOnDelay>("LaserOnDelay", "Integer"),
      Publish<&T::LaserOffDelay, &T::SetLaserOffDelay>("LaserOffDelay", "Integer"),
      Publish<&T::MarkDelay, &T::SetMarkDelay>("MarkDelay", "Integer"),
      Publish<&T::PolygonDelay, &T::SetPolygonDelay>("PolygonDelay", "Integer"),
      Publish<&T::ZAxis, &T::SetZAxis>("ZAxis", "Single"),
      Publish<&T::JumpSpeed, &T::SetJumpSpeed>("JumpSpeed", "Single"),
      Publish<&T::JumpDelay, &T::SetJumpDelay>("JumpDelay", "Integer"),
      Publish<&T::VariableJumpDelay, &T::SetVariableJumpDelay>("VariableJumpDelay", "Integer"),
      Publish<&T::VariableJumpLength, &T::SetVariableJumpLength>("VariableJumpLength", "Single"),
      Publish<&T::Wobble>("Wobble", "TzelFLWobbleParams"),
  };
  static constexpr TPropertyTable kTable{"TzelFLLaserProfile", kProperties};
  return kTable;
}

}  // namespace orv
