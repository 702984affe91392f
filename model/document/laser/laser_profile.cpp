#include "model/document/laser/laser_profile.h"

namespace orv {

const TPropertyTable& TzelLaserProfile::Published() const {
  using T = TzelLaserProfile;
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
  };
  static constexpr TPropertyTable kTable{"TzelLaserProfile", kProperties};
  return kTable;
}

}  // namespace orv
