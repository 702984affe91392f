#include "drawing/surface/frame_properties.h"

namespace orv {

void TZWDeFrameProperties::Assign(const TZWDeFrameProperties& source) {
  const bool wasVisible = std::exchange(FVisible, source.FVisible);
  FColor = source.FColor;
  FShadowColor = source.FShadowColor;
  FShadowOffset = source.FShadowOffset;
  Report(FVisible || wasVisible);
}

const TPropertyTable& TZWDeFrameProperties::Published() const {
  using Props = TZWDeFrameProperties;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&Props::Color, &Props::SetColor>("Color", "TColor"),
      Publish<&Props::ShadowColor, &Props::SetShadowColor>("ShadowColor", "TColor"),
      Publish<&Props::ShadowOffset, &Props::SetShadowOffset>("ShadowOffset", "Integer"),
      Publish<&Props::Visible, &Props::SetVisible>("Visible", "Boolean", "", kBooleanNames)};
  static constexpr TPropertyTable kTable{"TZWDeFrameProperties", kProperties};
  return kTable;
}

}  // namespace orv
