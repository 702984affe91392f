#include "drawing/controls/scroll_bars/faces.h"

#include <QPainter>

#include "drawing/colors/color_shades.h"
#include "drawing/controls/borders/frames.h"
#include "drawing/geometry/rounding.h"
#include "drawing/painting/control_gradients.h"
#include "drawing/painting/pixel_lines.h"

namespace orv {
namespace {

using enum TZWDeGradient;

TColor Lighter(TColor color, int by) {
  return zwdBlendedColor(color, by, by, by, true);
}
TColor Darker(TColor color, int by) {
  return zwdBlendedColor(color, by, by, by, false);
}

// Draws a gradient in bands. On narrow bars this is much faster than a smooth gradient.
void Shade(QPainter& painter, const TRect& rect, TZWDeGradient gradient, TColor from, TColor to) {
  zwdFillGradientRect(painter, rect, kMostBands, gradient, from, to);
}

// Returns whether a gradient runs from top to bottom.
bool RunsDown(TZWDeScrollbarKind kind, bool swap) {
  return (kind == TZWDeScrollbarKind::zwdskHorizontal) != swap;
}

// Fills each half of the rectangle with its own gradient.
void FillHalves(QPainter& painter, const TRect& r, bool down, TColor first, TColor firstEnd,
                TColor second, TColor secondEnd) {
  if (down) {
    const int half = RoundToEven(r.Height() / 2.0);
    Shade(painter, {r.Left, r.Top, r.Right, r.Top + half}, zwdgTopToBottom, first, firstEnd);
    Shade(painter, {r.Left, r.Bottom - half, r.Right, r.Bottom}, zwdgTopToBottom, second,
          secondEnd);
  } else {
    const int half = r.Width() / 2;
    Shade(painter, {r.Left, r.Top, r.Left + half, r.Bottom}, zwdgLeftToRight, first, firstEnd);
    Shade(painter, {r.Right - half, r.Top, r.Right, r.Bottom}, zwdgLeftToRight, second, secondEnd);
  }
}

void DrawCornerPixels(QPainter& painter, const TRect& r, TColor top, TColor bottom) {
  DrawPixel(painter, {r.Left, r.Top}, top);
  DrawPixel(painter, {r.Right - 1, r.Top}, top);
  DrawPixel(painter, {r.Left, r.Bottom - 1}, bottom);
  DrawPixel(painter, {r.Right - 1, r.Bottom - 1}, bottom);
}

// Draws a lighter inside with a dark rim, whose corners are cut off.
void DrawRimmedFace(QPainter& painter, const TRect& r, TColor faceColor, TColor backColor,
                    bool down, bool sideColumns, bool pressed) {
  const TZWDeGradient gradient = down ? zwdgTopToBottom : zwdgLeftToRight;
  const TColor rim = Darker(faceColor, 144);
  const TColor rimEnd = Lighter(rim, 16);
  Shade(painter, r, gradient, rim, rimEnd);
  DrawCornerPixels(painter, r, Darker(backColor, 16), Lighter(backColor, 48));

  const TRect inside = r.Grown(-1);
  const TColor begin = Lighter(faceColor, pressed ? 24 : 48);
  Shade(painter, inside, gradient, begin, pressed ? Lighter(faceColor, 48) : Darker(faceColor, 24));
  if (sideColumns) {
    FillRect(painter, {inside.Left, inside.Top, inside.Left + 1, inside.Bottom}, begin);
    FillRect(painter, {inside.Right - 1, inside.Top, inside.Right, inside.Bottom}, begin);
  }

  const TColor top = Lighter(rim, 64);
  const TColor bottom = Lighter(rimEnd, 64);
  DrawPixelLine(painter, {{r.Left + 1, r.Top}, {r.Left - 1, r.Top + 2}}, top);
  DrawPixelLine(painter, {{r.Right - 2, r.Top}, {r.Right, r.Top + 2}}, top);
  DrawPixelLine(painter, {{r.Left, r.Bottom - 2}, {r.Left + 2, r.Bottom}}, bottom);
  DrawPixelLine(painter, {{r.Right - 1, r.Bottom - 2}, {r.Right - 3, r.Bottom}}, bottom);
  DrawCornerPixels(painter, inside, Darker(top, 32), Darker(bottom, 32));
}

void DrawShadedFace(QPainter& painter, const TRect& rect, TColor faceColor, int depth, bool down,
                    bool sunken) {
  const TColor light = zwdBlendColor(faceColor, depth);
  const TColor dark = zwdBlendColor(faceColor, -depth);
  if (sunken) {
    FillRect(painter, rect, dark);
  } else {
    FillHalves(painter, rect, down, light, faceColor, faceColor, dark);
  }
}

}  // namespace

void zwdDrawXPFace(TZWDeScrollbarKind kind, QPainter& painter, const TRect& rect, TColor faceColor,
                   TColor backColor, bool pressed, bool hot) {
  if (rect.IsEmpty()) return;
  if (backColor == clNone) backColor = clBtnFace;
  const bool down = RunsDown(kind, false);
  Shade(painter, rect, down ? zwdgTopToBottom : zwdgLeftToRight, Darker(backColor, 16),
        Lighter(backColor, 48));
  DrawRimmedFace(painter, rect.Grown(-1), faceColor, backColor, down, true, pressed && hot);
  DrawCornerPixels(painter, rect, backColor, backColor);
}

void zwdDrawXPFace2(TZWDeScrollbarKind kind, QPainter& painter, const TRect& rect, TColor faceColor,
                    TColor backColor, bool swap, bool pressed, bool hot) {
  if (rect.IsEmpty()) return;
  if (backColor == clNone) backColor = clBtnFace;
  const bool down = !RunsDown(kind, swap);
  DrawRimmedFace(painter, rect, faceColor, backColor, down, down, pressed && hot);
  DrawCornerPixels(painter, rect, backColor, backColor);
}

void zwdDraw3DFace(TZWDeScrollbarKind kind, QPainter& painter, const TRect& rect, TColor faceColor,
                   bool swap, bool pressed, bool hot) {
  DrawShadedFace(painter, rect, faceColor, 64, RunsDown(kind, swap), pressed && hot);
  TRect frame = rect;
  zwdFrame3D(painter, frame, zwdBlendColor(faceColor, 64), zwdBlendColor(faceColor, -64));
  zwdFrame3D(painter, frame, zwdBlendColor(faceColor, 48), zwdBlendColor(faceColor, -48));
}

void zwdDrawNewFace(TZWDeScrollbarKind kind, QPainter& painter, const TRect& rect, TColor faceColor,
                    bool swap, bool pressed, bool hot) {
  DrawShadedFace(painter, rect, faceColor, 48, RunsDown(kind, swap), pressed && hot);
  TRect frame = rect;
  const TColor edge = zwdBlendColor(faceColor, -96);
  zwdFrame3D(painter, frame, edge, edge);
}

void zwdDrawSports2Face(QPainter& painter, const TRect& rect, TColor faceColor, bool hot,
                        bool pressed) {
  FillRect(painter, rect, faceColor);
  const TColor highlight = zwdGetBtnHighlightOf(faceColor);
  const TColor dark = zwdGet3DDkShadowOf(faceColor);
  TRect inside = rect;
  zwdFrame3D(painter, inside, hot && pressed ? dark : highlight, dark);
  // The frame looks engraved: a light line is one pixel behind a dark one.
  inside = inside.Grown(-2);
  TRect light = inside.Moved(1, 1);
  zwdFrame3D(painter, light, highlight, highlight);
  const TColor shadow = zwdGetBtnShadowOf(faceColor);
  zwdFrame3D(painter, inside, shadow, shadow);
}

void zwdDrawOffice12Face(TZWDeScrollbarKind kind, QPainter& painter, const TRect& rect,
                         TColor faceColor, bool swap, bool pressed, bool hot, bool framed,
                         bool rounded) {
  if (rect.IsEmpty()) return;
  const TColor light = zwdBlendColor(faceColor, pressed || hot ? 32 : 48);
  const TColor dark = zwdBlendColor(faceColor, pressed ? -48 : hot ? -36 : -24);
  TRect inside = rect.Grown(-1);
  FillHalves(painter, inside, RunsDown(kind, swap), light, faceColor, dark, light);
  if (!framed) return;
  zwdFrame3D(painter, inside, zwdBlendColor(faceColor, 24), faceColor);
  const TColor edge = zwdBlendColor(faceColor, -86);
  TRect frame = rect;
  zwdFrame3D(painter, frame, edge, edge, 1, rounded ? 2 : 0);
  if (!rounded) return;
  // The corner pixels are mostly transparent.
  const qreal opacity = painter.opacity();
  painter.setOpacity(0.4 * opacity);
  DrawCornerPixels(painter, rect, edge, edge);
  painter.setOpacity(opacity);
}

}  // namespace orv
