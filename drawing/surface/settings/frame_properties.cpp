#include "drawing/surface/settings/frame_properties.h"

namespace orv {

void TZWDeFrameProperties::Assign(const TZWDeFrameProperties& source) {
  const bool wasVisible = std::exchange(FVisible, source.FVisible);
  FColor = source.FColor;
  FShadowColor = source.FShadowColor;
  FShadowOffset = source.FShadowOffset;
  Report(FVisible || wasVisible);
}

const TPropertyTable& TZWDeFrameProperties::Published() const {
  using T = TZWDeFrameProperties;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Color, &T::SetColor>("Color", "TColor"),
      Publish<&T::ShadowColor, &T::SetShadowColor>("ShadowColor", "TColor"),
      Publish<&T::ShadowOffset, &T::SetShadowOffset>("ShadowOffset", "Integer"),
      Publish<&T::Visible, &T::SetVisible>("Visible", "Boolean", "", kBooleanNames),
  };
  static constexpr TPropertyTable kTable{"TZWDeFrameProperties", kProperties};
  return kTable;
}

}  // namespace orv
