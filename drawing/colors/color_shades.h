// Colours derived from others: the highlights and shadows of a raised look, lighter, darker and
// mixed ones, and the light tints of buttons.
#pragma once

#include "drawing/colors/color.h"

namespace orv {

// The colour as the screen shows it.
ORVDRAWENGR_EXPORT TColor zwdGetRealColor(TColor color);

// Adds the absolute value of its offset to each channel, or subtracts it without `lighten`.
ORVDRAWENGR_EXPORT TColor zwdBlendedColor(TColor color, int r, int g, int b, bool lighten);
// The same for a colour that does not refer to a system colour.
ORVDRAWENGR_EXPORT TColor zwdOffsetColor(TColor color, int r, int g, int b, bool lighten);
// `value`, cut to -255 to 255, added to every channel.
ORVDRAWENGR_EXPORT TColor zwdBlendColor(TColor color, int value);
// `percent` of the way from the first to the second, backwards when negative. Two that look the
// same give the first as it was passed.
ORVDRAWENGR_EXPORT TColor zwdMixColors(TColor color1, TColor color2, int percent);

ORVDRAWENGR_EXPORT bool zwdIsColorLight(TColor color);

ORVDRAWENGR_EXPORT TColor zwdGetBtnHighlightOf(TColor color);
ORVDRAWENGR_EXPORT TColor zwdGetBtnShadowOf(TColor color);
ORVDRAWENGR_EXPORT TColor zwdGet3DDkShadowOf(TColor color);
constexpr TColor zwdGetBtnFaceOf(TColor color) {
  return color;
}

// A mix of the system's button face, highlight and window colours, in percent.
ORVDRAWENGR_EXPORT TColor zwdGetLightColor(int btnFaceWeight, int highlightWeight,
                                           int windowWeight);
ORVDRAWENGR_EXPORT TColor zwdGetOfficeXPBtnColorOf(TColor color);
ORVDRAWENGR_EXPORT TColor zwdGetOfficeXPBtnColor();
ORVDRAWENGR_EXPORT TColor zwdGetOfficeXPSelColor();
ORVDRAWENGR_EXPORT TColor zwdGetOfficeXPDownedColor();
ORVDRAWENGR_EXPORT TColor zwdGetOfficeXPDownedSelColor();

}  // namespace orv
