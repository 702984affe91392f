// Colours derived from others: the highlights and shadows of a raised look, lighter, darker and
// mixed ones, and the light tints of buttons.
#pragma once

#include "drawing/colors/color.h"

namespace orv {

// Returns the RGB colour that a system colour stands for. clNone gives white.
ORVDRAWENGR_EXPORT TColor zwdGetRealColor(TColor color);

// Adds the absolute values of `r`, `g` and `b` to the colour's channels, or subtracts them without
// `lighten`.
ORVDRAWENGR_EXPORT TColor zwdBlendedColor(TColor color, int r, int g, int b, bool lighten);
// Like zwdBlendedColor, but for a colour that does not refer to a system colour.
ORVDRAWENGR_EXPORT TColor zwdOffsetColor(TColor color, int r, int g, int b, bool lighten);
// Adds `value`, clamped to -255 to 255, to every channel.
ORVDRAWENGR_EXPORT TColor zwdBlendColor(TColor color, int value);
// The colour that lies `percent` of the way from `color1` to `color2`; a negative value goes the
// other way. Returns `color1` unchanged when both look the same.
ORVDRAWENGR_EXPORT TColor zwdMixColors(TColor color1, TColor color2, int percent);

ORVDRAWENGR_EXPORT bool zwdIsColorLight(TColor color);

ORVDRAWENGR_EXPORT TColor zwdGetBtnHighlightOf(TColor color);
ORVDRAWENGR_EXPORT TColor zwdGetBtnShadowOf(TColor color);
ORVDRAWENGR_EXPORT TColor zwdGet3DDkShadowOf(TColor color);
constexpr TColor zwdGetBtnFaceOf(TColor color) {
  return color;
}

// Mixes the system's button face, highlight and window colours. The weights are in percent.
ORVDRAWENGR_EXPORT TColor zwdGetLightColor(int btnFaceWeight, int highlightWeight,
                                           int windowWeight);
ORVDRAWENGR_EXPORT TColor zwdGetOfficeXPBtnColorOf(TColor color);
ORVDRAWENGR_EXPORT TColor zwdGetOfficeXPBtnColor();
ORVDRAWENGR_EXPORT TColor zwdGetOfficeXPSelColor();
ORVDRAWENGR_EXPORT TColor zwdGetOfficeXPDownedColor();
ORVDRAWENGR_EXPORT TColor zwdGetOfficeXPDownedSelColor();

}  // namespace orv
