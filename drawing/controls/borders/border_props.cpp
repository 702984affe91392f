#include "drawing/controls/borders/border_props.h"

#include <QWidget>

namespace orv {
namespace {

constexpr const char* kBorderNames[] = {
    "zwdcbNone",        "zwdcb3DRaised",   "zwdcb3DLowered",  "zwdcbRaised",    "zwdcbLowered",
    "zwdcbBumped",      "zwdcbEtched",     "zwdcbMacLowered", "zwdcbMacRaised", "zwdcbMetal",
    "zwdcbSoftLowered", "zwdcbSoftRaised", "zwdcbColor",      "zwdcbFlat",      "zwdcbFlatBold"};

}  // namespace

void TZWDeBorderProps::Assign(TZWDeBorderSettings settings) {
  settings.Width = std::clamp(settings.Width, 0, QWIDGETSIZE_MAX);
  if (OnChanging) OnChanging(settings);
  if (settings == FSettings) return;
  FSettings = settings;
  if (OnChange) OnChange();
}

const TPropertyTable& TZWDeBorderProps::Published() const {
  using Props = TZWDeBorderProps;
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
