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
  using T = TZWDeBorderProps;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Border, &T::SetBorder>("Border", "TZWDeControlBorder", "", kBorderNames),
      Publish<&T::Color, &T::SetColor>("Color", "TColor"),
      Publish<&T::ExDraw, &T::SetExDraw>("ExDraw", "Boolean", "", kBooleanNames),
      Publish<&T::FlatColor, &T::SetFlatColor>("FlatColor", "TColor"),
      Publish<&T::FlatInnerColor, &T::SetFlatInnerColor>("FlatInnerColor", "TColor"),
      Publish<&T::InnerBorder, &T::SetInnerBorder>("InnerBorder", "TZWDeControlBorder", "",
                                                   kBorderNames),
      Publish<&T::Width, &T::SetWidth>("Width", "TBorderWidth"),
  };
  static constexpr TPropertyTable kTable{"TZWDeBorderProps", kProperties};
  return kTable;
}

}  // namespace orv
