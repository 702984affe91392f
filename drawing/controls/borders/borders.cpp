#include "drawing/controls/borders/borders.h"

#include <optional>

#include "drawing/colors/color_shades.h"
#include "drawing/painting/pixel_lines.h"

namespace orv {
namespace {

using enum TZWDeBorder;
using enum TZWDeBorderEdge;

// A border of one pixel, with one colour at the top and left and another at the bottom and right.
struct Ring {
  TColor TopLeft;
  TColor BottomRight;
};

struct Rings {
  Ring Outer;
  std::optional<Ring> Inner;
};

// The corners counter-clockwise from the top right, and the edge that leaves each of them.
struct Outline {
  explicit Outline(const TRect& r) {
    const int x = std::max(r.Left, r.Right - 1);
    const int y = std::max(r.Top, r.Bottom - 1);
    Corners = {{{x, r.Top}, {r.Left, r.Top}, {r.Left, y}, {x, y}}};
  }

  static constexpr std::array<TZWDeBorderEdge, 4> kEdges{zwdbeTop, zwdbeLeft, zwdbeBottom,
                                                         zwdbeRight};
  static constexpr std::array<TPoint, 4> kDirections{{{-1, 0}, {0, 1}, {1, 0}, {0, -1}}};

  std::array<TPoint, 4> Corners;
};

TPoint Ahead(TPoint p, TPoint direction, int by) {
  return {p.x + by * direction.x, p.y + by * direction.y};
}

void DrawRing(QPainter& painter, const TRect& rect, TZWDeBorderEdges edges, Ring ring) {
  const Outline outline(rect);
  for (size_t i = 0; i < 4; ++i) {
    if (edges.Contains(Outline::kEdges[i]))
      DrawPixelLine(painter, {outline.Corners[i], outline.Corners[(i + 1) % 4]},
                    i < 2 ? ring.TopLeft : ring.BottomRight);
  }
}

void DrawRoundedRing(QPainter& painter, const TRect& rect, TZWDeBorderEdges edges, int radius,
                     TColor color) {
  if (rect.Width() < 2 * radius || rect.Height() < 2 * radius)
    return DrawRing(painter, rect, edges, {color, color});
  const Outline outline(rect);
  for (size_t i = 0; i < 4; ++i) {
    if (!edges.Contains(Outline::kEdges[i])) continue;
    const size_t next = (i + 1) % 4;
    const TPoint direction = Outline::kDirections[i];
    const TPoint end = outline.Corners[next];
    const bool fromCut = edges.Contains(Outline::kEdges[(i + 3) % 4]);
    const bool toCut = edges.Contains(Outline::kEdges[next]);
    const TPoint from = Ahead(outline.Corners[i], direction, fromCut ? radius : 0);
    if (toCut) {
      DrawPixelLine(
          painter,
          {from, Ahead(end, direction, -radius), Ahead(end, Outline::kDirections[next], radius)},
          color);
    } else {
      DrawPixelLine(painter, {from, Ahead(end, direction, 1)}, color);
    }
  }
}

void ClearCorners(QPainter& painter, const TRect& rect, TZWDeBorderEdges edges, TColor color) {
  const Outline outline(rect);
  for (size_t i = 0; i < 4; ++i) {
    const size_t previous = (i + 3) % 4;
    if (!edges.Contains(Outline::kEdges[i]) || !edges.Contains(Outline::kEdges[previous])) continue;
    const TPoint corner = outline.Corners[i];
    DrawPixel(painter, corner, color);
    DrawPixel(painter, Ahead(corner, Outline::kDirections[i], 1), color);
    DrawPixel(painter, Ahead(corner, Outline::kDirections[previous], -1), color);
  }
}

void DrawRounded(QPainter& painter, const TRect& rect, TColor color, TColor backColor,
                 bool clearCorners, bool bold, TZWDeBorderEdges edges) {
  DrawRoundedRing(painter, rect, edges, 2, color);
  if (clearCorners && backColor != clNone && rect.Width() >= 4 && rect.Height() >= 4)
    ClearCorners(painter, rect, edges, backColor);
  if (!bold) return;
  DrawRoundedRing(painter, rect.Grown(-1), edges, 1, color);
  DrawRoundedRing(painter, rect.Grown(-1), edges, 2, color);
}

Rings BevelOf(TZWDeBorder border, TColor color) {
  const TColor highlight = zwdGetBtnHighlightOf(color);
  const TColor shadow = zwdGetBtnShadowOf(color);
  const TColor dark = zwdGet3DDkShadowOf(color);
  const TColor frame = zwdBlendedColor(color, 212, 212, 212, false);
  const Ring raised{highlight, shadow};
  const Ring lowered{shadow, highlight};
  switch (border) {
    case zwdcb3DRaised:
      return {{highlight, dark}, Ring{color, shadow}};
    case zwdcb3DLowered:
      return {lowered, Ring{dark, color}};
    case zwdcbRaised:
      return {raised, {}};
    case zwdcbLowered:
      return {lowered, {}};
    case zwdcbBumped:
      return {raised, lowered};
    case zwdcbMacLowered:
      return {lowered, Ring{frame, frame}};
    case zwdcbMacRaised:
      return {{frame, frame}, raised};
    case zwdcbMetal:
      return {lowered, Ring{color, color}};
    case zwdcbSoftLowered:
      return {{color, highlight}, Ring{shadow, shadow}};
    case zwdcbSoftRaised:
      return {{shadow, shadow}, Ring{highlight, color}};
    case zwdcbFlatBold:
      return {{color, color}, Ring{color, color}};
    default:
      return {{color, color}, {}};
  }
}

Rings EdgeOf(TZWDeBorder border, TColor color) {
  constexpr Ring raisedInner{clBtnHighlight, clBtnShadow};
  constexpr Ring sunkenOuter{clBtnShadow, clBtnHighlight};
  constexpr Ring frame{clWindowFrame, clWindowFrame};
  switch (border) {
    case zwdcb3DRaised:
      return {{cl3DLight, cl3DDkShadow}, raisedInner};
    case zwdcb3DLowered:
      return {sunkenOuter, Ring{cl3DDkShadow, cl3DLight}};
    case zwdcbRaised:
      return {raisedInner, {}};
    case zwdcbLowered:
      return {sunkenOuter, {}};
    case zwdcbBumped:
      return {raisedInner, sunkenOuter};
    case zwdcbEtched:
      return {sunkenOuter, raisedInner};
    case zwdcbMacLowered:
      return {sunkenOuter, frame};
    case zwdcbMacRaised:
      return {frame, raisedInner};
    case zwdcbMetal:
      return {sunkenOuter, Ring{clBtnFace, clBtnFace}};
    case zwdcbSoftLowered:
      return {{clBtnFace, clBtnHighlight}, Ring{clBtnShadow, clBtnShadow}};
    case zwdcbSoftRaised:
      return {{clBtnShadow, clBtnShadow}, Ring{clBtnHighlight, clBtnFace}};
    case zwdcbFlatBold:
      return {{color, color}, Ring{color, color}};
    default:
      return {{color, color}, {}};
  }
}

void DrawRings(QPainter& painter, const TRect& rect, TZWDeBorderEdges edges, const Rings& rings) {
  DrawRing(painter, rect, edges, rings.Outer);
  const TRect inside = rect.Grown(-1);
  if (rings.Inner && !inside.IsEmpty()) DrawRing(painter, inside, edges, *rings.Inner);
}

bool IsRounded(TZWDeBorder border) {
  return border == zwdcbFlatRounded || border == zwdcbFlatBoldRounded;
}

}  // namespace

void zwdDrawBevel(QPainter& painter, const TRect& rect, TColor color, TColor backColor,
                  bool clearCorners, TZWDeBorder border, TZWDeBorderEdges edges) {
  if (border == zwdcbNone || rect.IsEmpty() || edges.IsEmpty()) return;
  if (IsRounded(border))
    return DrawRounded(painter, rect, color, backColor, clearCorners,
                       border == zwdcbFlatBoldRounded, edges);
  if (border == zwdcbEtched) {
    const TRect groove(rect.Left, rect.Top, rect.Right - 1, rect.Bottom - 1);
    const TColor highlight = zwdGetBtnHighlightOf(color);
    const TColor shadow = zwdGetBtnShadowOf(color);
    DrawRing(painter, groove.Moved(1, 1), edges, {highlight, highlight});
    return DrawRing(painter, groove, edges, {shadow, shadow});
  }
  DrawRings(painter, rect, edges, BevelOf(border, color));
}

void zwdDrawEdge(QPainter& painter, const TRect& rect, TColor color, TColor backColor,
                 bool clearCorners, TZWDeBorder border, TZWDeBorderEdges edges) {
  if (border == zwdcbNone || rect.IsEmpty() || edges.IsEmpty()) return;
  if (IsRounded(border))
    return zwdDrawBevel(painter, rect, color, backColor, clearCorners, border, edges);
  DrawRings(painter, rect, border <= zwdcbEtched ? kAllEdges : edges, EdgeOf(border, color));
}

}  // namespace orv
