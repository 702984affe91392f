// Gradients with which controls fill rectangles, painted band by band in whole numbers.
// With Reverse, a fill runs from its end colour to its begin colour. Painting nothing is the answer
// to an empty rectangle and to fewer than no bands.
#pragma once

#include "drawing/colors/color.h"
#include "drawing/geometry/rects.h"

class QPainter;

namespace orv {

// The first colour lies at the side named first.
enum class TZWDeGradient {
  zwdgNone,
  zwdgLeftToRight,
  zwdgRightToLeft,
  zwdgTopToBottom,
  zwdgBottomToTop
};

inline constexpr int kMostBands = 255;

// Two colours, as smooth as the paint device shows them.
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

// The left edge has the first colour, the top right corner the second, the bottom right the third.
ORVDRAWENGR_EXPORT void zwdFillTriGradient(QPainter& painter, const TRect& rect, TColor color1,
                                           TColor color2, TColor color3, int bands);
// The same on a fixed grid of 65 by 65 cells.
ORVDRAWENGR_EXPORT void zwdFastFillTriGradient(QPainter& painter, const TRect& rect, TColor color1,
                                               TColor color2, TColor color3);
// Top left, top right, bottom left and bottom right corner.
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

// The colour that the fill of the same arguments has at a point. Outside the rectangle it is the
// nearer colour of a horizontal fill, and the first colour of the other two.
ORVDRAWENGR_EXPORT TColor zwdHorizontalGradientColorOf(TPoint p, const TRect& rect,
                                                       TColor beginColor, TColor endColor,
                                                       int bands, bool reverse);
ORVDRAWENGR_EXPORT TColor zwdVerticalGradientColorOf(TPoint p, const TRect& rect, TColor beginColor,
                                                     TColor endColor, int bands, bool reverse);
ORVDRAWENGR_EXPORT TColor zwdGradientFourColorOf(TPoint p, const TRect& rect, TColor color1,
                                                 TColor color2, TColor color3, TColor color4,
                                                 int bands);

}  // namespace orv
