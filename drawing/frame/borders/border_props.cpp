#include "drawing/frame/borders/border_props.h"

namespace orv {
namespace {

constexpr const char* kBorderNames[] = {
    "zwdcbNone",        "zwdcb3DRaised",   "zwdcb3DLowered",  "zwdcbRaised",    "zwdcbLowered",
    "zwdcbBumped",      "zwdcbEtched",     "zwdcbMacLowered", "zwdcbMacRaised", "zwdcbMetal",
    "zwdcbSoftLowered", "zwdcbSoftRaised", "zwdcbColor",      "zwdcbFlat",      "zwdcbFlatBold"};

}  // namespace

void TZWDeCustomBorderProps::Assign(const TZWDeBorderSettings& settings) {
  TZWDeBorderSettings wanted = settings;
  wanted.Width = std::max(wanted.Width, 0);
  Refine(wanted);
  if (wanted == FSettings) return;
  FSettings = wanted;
  Changed();
}

const TPropertyTable& TZWDeCustomBorderProps::Published() const {
  using Props = TZWDeCustomBorderProps;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&Props::Border, &Props::SetBorder>("Border", "TZWDeControlBorder", "", kBorderNames),
      Publish<&Props::Color, &Props::SetColor>("Color", "TColor"),
      Publish<&Props::ExDraw, &Props::SetExDraw>("ExDraw", "Boolean", "", kBooleanNames),
      Publish<&Props::FlatColor, &Props::SetFlatColor>("FlatColor", "TColor"),
      Publish<&Props::FlatInnerColor, &Props::SetFlatInnerColor>("FlatInnerColor", "TColor"),
      Publish<&Props::InnerBorder, &Props::SetInnerBorder>("InnerBorder", "TZWDeControlBorder", "",
                                                           kBorderNames),
      Publish<&Props::Width, &Props::SetWidth>("Width", "TBorderWidth")};
  static constexpr TPropertyTable kTable{"TZWDeBorderProps", kProperties};
  return kTable;
}

}  // namespace orv
