#include "drawing/controls/scroll_bars/scroll_bar_parts.h"

namespace orv {
namespace {

using Part = TZWDeScrollbarPart;

constexpr TPublishedProperty kColors[] = {
    Publish<&Part::Color, &Part::SetColor>("Color", "TColor"),
    Publish<&Part::DisabledColor, &Part::SetDisabledColor>("DisabledColor", "TColor"),
    Publish<&Part::DownColor, &Part::SetDownColor>("DownColor", "TColor"),
    Publish<&Part::HotColor, &Part::SetHotColor>("HotColor", "TColor")};
constexpr TPublishedProperty kBlend[] = {
    Publish<&Part::Blend, &Part::SetBlend>("Blend", "Boolean", "", kBooleanNames)};
constexpr TPublishedProperty kFlags[] = {
    Publish<&Part::Enabled, &Part::SetEnabled>("Enabled", "Boolean", "", kBooleanNames),
    Publish<&Part::Visible, &Part::SetVisible>("Visible", "Boolean", "", kBooleanNames)};

constexpr TPropertyTable kColored{"TZWDeScrollbarPart", kColors};
constexpr TPropertyTable kBackground{"TZWDeScrollbarBkground", kBlend, &kColored};
constexpr TPropertyTable kButtonColors{"TZWDeScrollbarButtonColors", {}, &kColored};
constexpr TPropertyTable kButton{"TZWDeScrollbarButton", kFlags};
constexpr TPropertyTable kIcons{"TZWDeScrollbarIcons", {}, &kColored};
constexpr TPropertyTable kThumb{"TZWDeScrollbarThumb", {}, &kColored};

constexpr Part::TValues kIconValues{.Color = clWindowText,
                                    .DisabledColor = clGrayText,
                                    .DownColor = clWindowText,
                                    .HotColor = clWindowText};

}  // namespace

TZWDeScrollbarPart::TZWDeScrollbarPart(const TPropertyTable& published, TValues initial,
                                       std::function<void()> changed)
    : FPublished(published), FValues(initial), FChanged(std::move(changed)) {}

void TZWDeScrollbarPart::Assign(const TZWDeScrollbarPart& source) {
  Set(FValues, source.FValues);
}

TZWDeScrollbarParts::TZWDeScrollbarParts(const std::function<void()>& changed)
    : Background(kBackground, {.DownColor = cl3DDkShadow, .Blend = true}, changed),
      ButtonColors(kButtonColors, {}, changed),
      ButtonExtra(kButton, {.Visible = false}, changed),
      ButtonLeft(kButton, {}, changed),
      ButtonRight(kButton, {}, changed),
      Icons(kIcons, kIconValues, changed),
      Thumb(kThumb, {}, changed) {}

void TZWDeScrollbarParts::Assign(const TZWDeScrollbarParts& source) {
  Background.Assign(source.Background);
  ButtonColors.Assign(source.ButtonColors);
  ButtonExtra.Assign(source.ButtonExtra);
  ButtonLeft.Assign(source.ButtonLeft);
  ButtonRight.Assign(source.ButtonRight);
  Icons.Assign(source.Icons);
  Thumb.Assign(source.Thumb);
}

}  // namespace orv
