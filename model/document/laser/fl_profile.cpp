#include "model/document/laser/fl_profile.h"

namespace orv {
namespace {

constexpr const char* kFillStyleNames[] = {"zelFLfsParallel", "zelFLfsCrossHatch",
                                           "zelFLfsBidirectional"};

}  // namespace

void TzelFLWobbleParams::Assign(const TzelFLWobbleParams& source) {
  FValues = source.FValues;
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

void TzelFLFillParams::Assign(const TzelFLFillParams& source) {
  FValues = source.FValues;
}

void TzelFLFillParams::LoadFromXML(pugi::xml_node node) {
  // This style is used when the element has an unknown value.
  if (node.child("Fillstyle")) FValues.Style = TzelFLFillStyle::zelFLfsParallel;
  TStoredPart::LoadFromXML(node);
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

TzelFLLaserProfile::TzelFLLaserProfile(TzelCustomCollection& collection)
    : TStoredPart(collection, {.Frequency = 22,
                               .ZeroPowerAfterMark = false,
                               .PulseWidth = 22,
                               .LaserOnDelay = -100,
                               .LaserOffDelay = 40}) {}

void TzelFLLaserProfile::Assign(const TzelFLLaserProfile& source) {
  FCommon = source.FCommon;
  FValues = source.FValues;
  FWobble.Assign(source.FWobble);
}

const TPropertyTable& TzelFLLaserProfile::Published() const {
  using T = TzelFLLaserProfile;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::MarkDelay, &T::SetMarkDelay>("MarkDelay", "Integer"),
      Publish<&T::PolygonDelay, &T::SetPolygonDelay>("PolygonDelay", "Integer"),
      Publish<&T::JumpDelay, &T::SetJumpDelay>("JumpDelay", "Integer"),
      Publish<&T::VariableJumpDelay, &T::SetVariableJumpDelay>("VariableJumpDelay", "Integer"),
      Publish<&T::VariableJumpLength, &T::SetVariableJumpLength>("VariableJumpLength", "Single"),
      Publish<&T::Wobble>("Wobble", "TzelFLWobbleParams"),
  };
  static const TPropertyTable kTable{"TzelFLLaserProfile", kProperties,
                                     &TzelLaserProfile::Published()};
  return kTable;
}

}  // namespace orv
