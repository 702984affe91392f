#include "model/document/laser/dpl_profile.h"

#include "model/base/stored_fields.h"

namespace orv {

void TzelDPLWobbleParams::Fields(auto& self, auto field) {
  field("Enabled", self.FValues.Enabled);
  field("Distance", self.FValues.Distance);
  field("PolygonPoints", self.FValues.PolygonPoints);
  field("Width", self.FValues.Width);
}

void TzelDPLWobbleParams::Assign(const TzelDPLWobbleParams& source) {
  FValues = source.FValues;
}

void TzelDPLWobbleParams::LoadFromXML(pugi::xml_node node) {
  TzelPersistent::LoadFromXML(node);
  Fields(*this, xml::TReader{node});
}

void TzelDPLWobbleParams::SaveToXML(pugi::xml_node node) const {
  TzelPersistent::SaveToXML(node);
  Fields(*this, xml::TWriter{node});
}

const TPropertyTable& TzelDPLWobbleParams::Published() const {
  using T = TzelDPLWobbleParams;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Enabled, &T::SetEnabled>("Enabled", "Boolean", "", kBooleanNames),
      Publish<&T::Distance, &T::SetDistance>("Distance", "Single"),
      Publish<&T::PolygonPoints, &T::SetPolygonPoints>("PolygonPoints", "Integer"),
      Publish<&T::Width, &T::SetWidth>("Width", "Single"),
  };
  static constexpr TPropertyTable kTable{"TzelDPLWobbleParams", kProperties};
  return kTable;
}

void TzelDPLLaserProfile::Fields(auto& self, auto field) {
  field("Power", self.FValues.Power);
  field("Speed", self.FValues.Speed);
  field("Frequency", self.FValues.Frequency);
  field("ZeroPowerAfterMark", self.FValues.ZeroPowerAfterMark);
  field("PulseWidth", self.FValues.PulseWidth);
  field("LaserOnDelay", self.FValues.LaserOnDelay);
  field("LaserOffDelay", self.FValues.LaserOffDelay);
  field("ZAxis", self.FValues.ZAxis);
  field("JumpSpeed", self.FValues.JumpSpeed);
  field("UseAutoFirstPulse", self.FValues.UseAutoFirstPulse);
  field("PowerWait", self.FValues.PowerWait);
  field.Part("Wobble", "TzelDPLWobbleParams", self.FWobble);
  field.Part("Fill", "TzelDPLFillParams", self.FFill);
}

void TzelDPLLaserProfile::Assign(const TzelDPLLaserProfile& source) {
  FValues = source.FValues;
  FWobble.Assign(source.FWobble);
  FFill.Assign(source.FFill);
}

void TzelDPLLaserProfile::LoadFromXML(pugi::xml_node node) {
  TzelCollectionItem::LoadFromXML(node);
  Fields(*this, xml::TReader{node});
}

void TzelDPLLaserProfile::SaveToXML(pugi::xml_node node) const {
  TzelCollectionItem::SaveToXML(node);
  Fields(*this, xml::TWriter{node});
}

const TPropertyTable& TzelDPLLaserProfile::Published() const {
  using T = TzelDPLLaserProfile;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Power, &T::SetPower>("Power", "Single"),
      Publish<&T::Speed, &T::SetSpeed>("Speed", "Single"),
      Publish<&T::Frequency, &T::SetFrequency>("Frequency", "Single"),
      Publish<&T::ZeroPowerAfterMark, &T::SetZeroPowerAfterMark>("ZeroPowerAfterMark", "Boolean",
                                                                 "", kBooleanNames),
      Publish<&T::PulseWidth, &T::SetPulseWidth>("PulseWidth", "Integer"),
      Publish<&T::LaserOnDelay, &T::SetLaserOnDelay>("LaserOnDelay", "Integer"),
      Publish<&T::LaserOffDelay, &T::SetLaserOffDelay>("LaserOffDelay", "Integer"),
      Publish<&T::ZAxis, &T::SetZAxis>("ZAxis", "Single"),
      Publish<&T::JumpSpeed, &T::SetJumpSpeed>("JumpSpeed", "Single"),
      Publish<&T::UseAutoFirstPulse, &T::SetUseAutoFirstPulse>("UseAutoFirstPulse", "Boolean", "",
                                                               kBooleanNames),
      Publish<&T::PowerWait, &T::SetPowerWait>("PowerWait", "Integer"),
      Publish<&T::Wobble>("Wobble", "TzelDPLWobbleParams"),
      Publish<&T::Fill>("Fill", "TzelDPLFillParams"),
  };
  static constexpr TPropertyTable kTable{"TzelDPLLaserProfile", kProperties};
  return kTable;
}

}  // namespace orv
