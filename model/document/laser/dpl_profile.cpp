#include "model/document/laser/dpl_profile.h"

namespace orv {

void TzelDPLWobbleParams::Assign(const TzelDPLWobbleParams& source) {
  FValues = source.FValues;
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

TzelDPLLaserProfile::TzelDPLLaserProfile(TzelCustomCollection& collection)
    : TStoredPart(collection, {.Frequency = 4,
                               .ZeroPowerAfterMark = true,
                               .PulseWidth = 15,
                               .LaserOnDelay = 100,
                               .LaserOffDelay = 100}) {}

void TzelDPLLaserProfile::Assign(const TzelDPLLaserProfile& source) {
  FCommon = source.FCommon;
  FValues = source.FValues;
  FWobble.Assign(source.FWobble);
  FFill.Assign(source.FFill);
}

const TPropertyTable& TzelDPLLaserProfile::Published() const {
  using T = TzelDPLLaserProfile;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::UseAutoFirstPulse, &T::SetUseAutoFirstPulse>("UseAutoFirstPulse", "Boolean", "",
                                                               kBooleanNames),
      Publish<&T::PowerWait, &T::SetPowerWait>("PowerWait", "Integer"),
      Publish<&T::Wobble>("Wobble", "TzelDPLWobbleParams"),
      Publish<&T::Fill>("Fill", "TzelDPLFillParams"),
  };
  static const TPropertyTable kTable{"TzelDPLLaserProfile", kProperties,
                                     &TzelLaserProfile::Published()};
  return kTable;
}

}  // namespace orv
