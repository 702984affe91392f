#include "drawing/controls/scrolling/scroll_bar_pair.h"

namespace orv {
namespace {

constexpr const char* kLayoutNames[] = {"zwdsbDefault", "zwdsbLeftTop", "zwdsbRightBottom"};
constexpr const char* kStyleNames[] = {
    "zwssDefault",  "zwssDefaultEx", "zwssFlat", "zwssFlatEx", "zwssFlatHover", "zwssOffice12",
    "zwssOffice2k", "zwssMetal",     "zwssXP",   "zwssXP2",    "zwss3D",        "zwss3DX",
    "zwssNew",      "zwssNewX",      "zwssMac",  "zwssSports"};
constexpr const char* kThumbLineNames[] = {"zwtlNone", "zwtlLowered", "zwtlRised",
                                           "zwtlDots", "zwtlDash",    "zwtlWideDash"};

}  // namespace

void TZWDeControlScrollbars::SetHeight(int value) {
  value = value < 0 ? -1 : std::clamp(value, 12, 36);
  if (value == FHeight) return;
  FHeight = value;
  if (FHorizontal.Visible() || FVertical.Visible()) FSizeChanged();
}

void TZWDeControlScrollbars::SetExtraButton(bool value) {
  FExtraButton = value;
  FHorizontal.ButtonExtra().SetVisible(value);
  FVertical.ButtonExtra().SetVisible(value);
}

void TZWDeControlScrollbars::SetLayout(TZWDeScrollButtonLayout value) {
  FLayout = value;
  FHorizontal.SetButtonLayout(value);
  FVertical.SetButtonLayout(value);
}

void TZWDeControlScrollbars::SetStyle(TZWDeScrollbarStyle value) {
  FStyle = value;
  FHorizontal.SetStyle(value);
  FVertical.SetStyle(value);
}

void TZWDeControlScrollbars::SetThumbLines(TZWDeScrollThumbline value) {
  FThumbLines = value;
  FHorizontal.SetThumbLines(value);
  FVertical.SetThumbLines(value);
}

void TZWDeControlScrollbars::Assign(const TZWDeControlScrollbars& source) {
  SetExtraButton(source.FExtraButton);
  SetHeight(source.FHeight);
  FHorizontal.Assign(source.FHorizontal);
  SetLayout(source.FLayout);
  SetStyle(source.FStyle);
  SetThumbLines(source.FThumbLines);
  FVertical.Assign(source.FVertical);
}

const TPropertyTable& TZWDeControlScrollbars::Published() const {
  using T = TZWDeControlScrollbars;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::ExtraButton, &T::SetExtraButton>("ExtraButton", "Boolean", "", kBooleanNames),
      Publish<&T::Height, &T::SetHeight>("Height", "Integer"),
      Publish<&T::Horizontal>("Horizontal", "TZWDeControlScrollbar"),
      Publish<&T::Layout, &T::SetLayout>("Layout", "TZWDeScrollButtonLayout", "", kLayoutNames),
      Publish<&T::Style, &T::SetStyle>("Style", "TZWDeScrollbarStyle", "", kStyleNames),
      Publish<&T::ThumbLines, &T::SetThumbLines>("ThumbLines", "TZWDeScrollThumbline", "",
                                                 kThumbLineNames),
      Publish<&T::Vertical>("Vertical", "TZWDeControlScrollbar"),
  };
  static constexpr TPropertyTable kTable{"TZWDeControlScrollbars", kProperties};
  return kTable;
}

}  // namespace orv
