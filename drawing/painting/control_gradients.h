// Gradients with which controls fill rectangles, painted as bands of one colour each. `reverse`
// swaps the begin and end colours. Nothing is painted for an empty rectangle or a negative number
// of bands.
#pragma once

#include "drawing/colors/color.h"
#include "drawing/geometry/rects.h"

class QPainter;

namespace orv {

// The direction of a gradient. The first colour lies at the side that is named first.
enum class TZWDeGradient {
  zwdgNone,
  zwdgLeftToRight,
  zwdgRightToLeft,
  zwdgTopToBottom,
  zwdgBottomToTop
};

inline constexpr int kMostBands = 255;

// Paints a smooth gradient of two colours, without bands.
ORVDRAWENGR_EXPORT void zwdDrawGradient(QPainter& painter, const TRect& rect,
                                        TZWDeGradient gradient, TColor color1, TColor color2);

ORVDRAWENGR_EXPORT void zwdFillGradientRect(QPainter& painter, const TRect& rect, int bands,
                                            TZWDeGradient gradient, TColor color1, TColor color2);
ORVDRAWENGR_EXPORT void zwdFillGradientRectHorizontal(QPainter& painter, const TRect& rect,
                                                      TColor beginColor, TColor endColor, int bands,
                                                      bool reverse);
ORVDRAWENGR_EXPORT void zwdFillGradientRectVertical(QPainter& painter, const TRect& rect,
                                                    TColor beginColor, TColor endColor, int bands,
                                                    bool reverse);

// Fills with three colours: the first along the left edge, the second in the top right corner, the
// third in the bottom right one.
ORVDRAWENGR_EXPORT void zwdFillTriGradient(QPainter& painter, const TRect& rect, TColor color1,
                                           TColor color2, TColor color3, int bands);
// As zwdFillTriGradient, on a fixed grid of 65 by 65 cells.
ORVDRAWENGR_EXPORT void zwdFastFillTriGradient(QPainter& painter, const TRect& rect, TColor color1,
                                               TColor color2, TColor color3);
// Fills with one colour for each corner: top left, top right, bottom left and bottom right.
ORVDRAWENGR_EXPORT void zwdFillFourGradient(QPainter& painter, const TRect& rect, TColor color1,
                                            TColor color2, TColor color3, TColor color4, int bands);

inline void zwdDrawTriGradient(QPainter& painter, const TRect& rect, TColor color1, TColor color2,
                               TColor color3) {
  zwdFillTriGradient(painter, rect, color1, color2, color3, kMostBands);
}
inline void zwdDrawFourGradient(QPainter& painter, const TRect& rect, TColor color1, TColor color2,
                                TColor color3, TColor color4) {
  zwdFillFourGradient(painter, rect, color1, color2, color3, color4, kMostBands);
}

// Returns the colour that the corresponding fill has at a point. Outside the rectangle a horizontal
// fill gives the nearer of its two colours, the others their first one.
ORVDRAWENGR_EXPORT TColor zwdHorizontalGradientColorOf(TPoint p, const TRect& rect,
                                                       TColor beginColor, TColor endColor,
                                                       int bands, bool reverse);
ORVDRAWENGR_EXPORT TColor zwdVerticalGradientColorOf(TPoint p, const TRect& rect, TColor beginColor,
                                                     TColor endColor, int bands, bool reverse);
ORVDRAWENGR_EXPORT TColor zwdGradientFourColorOf(TPoint p, const TRect& rect, TColor color1,
                                                 TColor color2, TColor color3, TColor color4,
                                                 int bands);

}  // namespace orv
