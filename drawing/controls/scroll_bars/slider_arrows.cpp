#include "drawing/controls/scroll_bars/slider_arrows.h"

#include <QPainter>
#include <map>

#include "drawing/colors/color_shades.h"
#include "drawing/controls/borders/frames.h"
#include "drawing/painting/pixel_lines.h"

namespace orv {
namespace {

using enum TZWDeThumbStyle;

enum class Direction { Down, Up, Left, Right };

// A glyph to be drawn. Its points are offsets from the tip of a glyph that extends downwards. `l`
// is half its width, `h` its length.
struct Glyph {
  QPainter& Painter;
  Direction Towards;
  TPoint Tip;
  int l;
  int h;
  TColor Face;

  TPoint At(TPoint p) const {
    switch (Towards) {
      case Direction::Down:
        return Tip + p;
      case Direction::Up:
        return Tip + TPoint{p.x, -p.y};
      case Direction::Left:
        return Tip + TPoint{-p.y, p.x};
      case Direction::Right:
        return Tip + TPoint{p.y, p.x};
    }
    return Tip;
  }

  void Line(std::initializer_list<TPoint> points, TColor color) const {
    std::vector<TPoint> line;
    for (const TPoint p : points) line.push_back(At(p));
    DrawPixelLine(Painter, line, color);
  }

  // Draws the outline of a shape and fills it with the face colour. The shape must not have gaps in
  // any row.
  void Polygon(std::initializer_list<TPoint> points, TColor outline) const {
    std::vector<TPoint> line;
    for (const TPoint p : points) line.push_back(At(p));
    line.push_back(line.front());
    std::map<int, std::pair<int, int>> rows;
    for (size_t i = 1; i < line.size(); ++i) {
      WalkPixels(line[i - 1], line[i], [&](TPoint p) {
        auto& [left, right] = rows.try_emplace(p.y, p.x, p.x).first->second;
        left = std::min(left, p.x);
        right = std::max(right, p.x);
      });
    }
    for (const auto& [y, row] : rows)
      FillRect(Painter, {row.first, y, row.second + 1, y + 1}, Face);
    DrawPixelLine(Painter, line, outline);
  }

  TRect Box() const {
    const TPoint a = At({-l, 0});
    const TPoint b = At({l, h});
    TRect box = TRect(a.x, a.y, b.x, b.y).Normalized();
    // The glyph is 2l + 1 pixels wide.
    if (Towards == Direction::Down || Towards == Direction::Up) {
      ++box.Right;
    } else {
      ++box.Bottom;
    }
    return box;
  }
};

void DrawArrow(const Glyph& g, bool withBar, TColor frame) {
  const int l = g.l;
  const int half = l / 2;
  const int end = withBar ? l + 2 : std::max(g.h, l + 2);
  g.Polygon({{0, 0}, {l, l}, {half, l}, {half, end}, {-half, end}, {-half, l}, {-l, l}}, frame);
  if (!withBar) return;
  const int bar = std::max(g.h, l + 4) - l - 3;
  g.Polygon({{-half, end + 2}, {half, end + 2}, {half, end + 2 + bar}, {-half, end + 2 + bar}},
            frame);
}

// Draws the lines of a plate. The light always comes from the top left, so a mirrored plate has
// different lines.
void DrawPlateLines(const Glyph& g, TZWDeThumbStyle style) {
  const int l = g.l;
  const int h = g.h;
  const TColor highlight = zwdGetBtnHighlightOf(g.Face);
  const TColor shadow = zwdGetBtnShadowOf(g.Face);
  const TColor dark = zwdGet3DDkShadowOf(g.Face);
  const bool baseInLight = g.Towards == Direction::Up || g.Towards == Direction::Left;
  const auto darkSide = [&] { g.Line({{0, 0}, {l, l}, {l, h}, {-l - 1, h}}, dark); };
  if (style == zwtsMetal) {
    const TColor light = zwdBlendColor(g.Face, 64);
    if (baseInLight) {
      g.Line({{0, 1}, {1 - l, l}, {1 - l, h - 1}, {l - 1, h - 1}}, light);
    } else {
      g.Line({{0, 1}, {1 - l, l}, {1 - l, h - 1}}, light);
    }
  } else if (style == zwtsPSNew) {
    if (baseInLight) {
      g.Line({{0, 1}, {1 - l, l}, {1 - l, h - 1}, {l, h - 1}}, highlight);
      g.Line({{0, 0}, {l, l}, {l, h + 1}}, dark);
    } else {
      const int end = g.Towards == Direction::Right ? h - 1 : h;
      g.Line({{0, 1}, {1 - l, l}, {1 - l, end}}, highlight);
      darkSide();
    }
  } else if (baseInLight) {
    g.Line({{0, 0}, {-l, l}, {-l, h}, {l, h}}, highlight);
    g.Line({{0, 1}, {l - 1, l}, {l - 1, h}}, shadow);
    g.Line({{0, 0}, {l, l}, {l, h + 1}}, dark);
  } else {
    g.Line({{0, 1}, {l - 1, l}, {l - 1, h - 1}, {-l, h - 1}}, shadow);
    g.Line({{0, 0}, {-l, l}, {-l, h}}, highlight);
    darkSide();
  }
}

void DrawNewPlate(const Glyph& g, TColor frame) {
  const int l = g.l;
  const int h = g.h;
  const TColor shadow = zwdGetBtnShadowOf(g.Face);
  const TColor lightFrame = zwdBlendedColor(frame, 42, 36, 16, true);
  const TColor darkFrame = zwdBlendedColor(frame, 42, 36, 16, false);
  g.Line({{0, 1}, {l - 1, l}, {l - 1, h - 1}, {-l, h - 1}}, shadow);
  g.Line({{0, 3}, {1 - l, l + 2}, {1 - l, h - 1}}, zwdGetBtnHighlightOf(g.Face));
  g.Line({{0, 2}, {l - 2, l}, {l - 2, h - 1}}, zwdBlendedColor(g.Face, 48, 48, 48, false));
  for (const int below : {1, 2}) {
    g.Line({{0, below}, {-l, l + below}}, frame);
    g.Line({{0, below}, {l, l + below}}, frame);
  }
  for (int row = h - 2; row <= h; ++row) {
    g.Line({{-l, row}, {l + 1, row}}, frame);
    g.Line({{-l, row}, {1 - l, row}}, lightFrame);
    g.Line({{l, row}, {l + 1, row}}, darkFrame);
  }
  g.Line({{1 - l, l}, {1, 0}}, lightFrame);
  g.Line({{0, 0}, {l, l}, {l, h}, {-l - 1, h}}, zwdGet3DDkShadowOf(g.Face));
  g.Line({{-l, h}, {1 - l, h}}, g.Face);
  g.Line({{l, h}, {l + 1, h}}, g.Face);
}

void DrawPlate(const Glyph& g, TZWDeThumbStyle style, TColor frame) {
  const TColor outline = style == zwtsPSNew     ? zwdGet3DDkShadowOf(g.Face)
                         : style == zwtsWindows ? g.Face
                                                : zwdGetBtnShadowOf(g.Face);
  g.Polygon({{0, 0}, {g.l, g.l}, {g.l, g.h}, {-g.l, g.h}, {-g.l, g.l}}, outline);
  if (style == zwtsNew) {
    DrawNewPlate(g, frame);
  } else {
    DrawPlateLines(g, style);
  }
}

// Draws a box with a coloured band at each end. The upper or left one is lighter.
void DrawFocusedNewPlate(const Glyph& g, TColor frame) {
  const TRect box = g.Box();
  const bool upright = g.Towards == Direction::Down || g.Towards == Direction::Up;
  const int length = upright ? box.Height() : box.Width();
  const int width = 2 * g.l;
  // From here on, x runs across the glyph and y along it, both starting at the top left.
  const auto fill = [&](int x, int y, int xEnd, int yEnd, TColor color) {
    const TRect part = upright ? TRect(x, y, xEnd, yEnd) : TRect(y, x, yEnd, xEnd);
    FillRect(g.Painter, part.Moved(box.Left, box.Top), color);
  };
  const TColor shadow = zwdGetBtnShadowOf(g.Face);
  const TColor dark = zwdGet3DDkShadowOf(g.Face);
  fill(0, 1, width, length - 1, g.Face);
  fill(0, 0, width, 1, shadow);
  fill(0, 0, 1, length, shadow);
  fill(0, length - 1, width, length, dark);
  fill(width - 1, 0, width, length, dark);
  fill(1, 1, width - 1, 2, zwdGetBtnHighlightOf(g.Face));
  fill(1, 1, 2, length - 1, zwdGetBtnHighlightOf(g.Face));
  fill(1, length - 2, width - 1, length - 1, shadow);
  fill(width - 2, 1, width - 1, length - 1, zwdBlendedColor(g.Face, 48, 48, 48, false));
  const auto band = [&](int y, TColor color) {
    fill(0, y, width, y + 3, color);
    fill(0, y, 1, y + 3, zwdBlendedColor(color, 42, 36, 16, true));
    fill(width - 1, y, width, y + 3, zwdBlendedColor(color, 42, 36, 16, false));
  };
  band(0, zwdBlendedColor(frame, 24, 24, 24, true));
  band(length - 3, frame);
}

void DrawFocusedPlate(const Glyph& g, TZWDeThumbStyle style, TColor frame) {
  if (style == zwtsNew) return DrawFocusedNewPlate(g, frame);
  const TColor highlight = zwdGetBtnHighlightOf(g.Face);
  const TColor shadow = zwdGetBtnShadowOf(g.Face);
  const TColor dark = zwdGet3DDkShadowOf(g.Face);
  TRect box = g.Box();
  FillRect(g.Painter, box, g.Face);
  if (style == zwtsMetal) {
    zwdFrame3D(g.Painter, box, shadow, shadow);
    zwdFrame3D(g.Painter, box, zwdBlendColor(g.Face, 64), g.Face);
  } else if (style == zwtsPSNew) {
    zwdFrame3D(g.Painter, box, dark, dark);
    zwdFrame3D(g.Painter, box, highlight, g.Face);
  } else {
    zwdFrame3D(g.Painter, box, highlight, dark);
    zwdFrame3D(g.Painter, box, g.Face, shadow);
  }
}

TColor Or(TColor color, TColor fallback) {
  return color == clNone ? fallback : color;
}

void DrawSlider(Direction towards, QPainter& painter, TPoint tip, int width, int height,
                TZWDeThumbStyle style, bool focused, TColor frameColor, TColor faceColor) {
  if (width <= 0 || height <= 0) return;
  Glyph g{painter, towards, tip, width / 2, height, faceColor};
  switch (style) {
    case zwtsArrow:
    case zwtsExArrow:
    case zwtsMac:
    case zwtsPS: {
      const bool upright = towards == Direction::Down || towards == Direction::Up;
      g.Tip = tip - (upright ? TPoint{1, 0} : TPoint{0, 1});
      g.Face = Or(faceColor, style == zwtsPS ? clBtnFace : clWindowFrame);
      const TColor frame = Or(frameColor, clWindowFrame);
      if (style == zwtsArrow || style == zwtsExArrow) {
        DrawArrow(g, style == zwtsExArrow, frame);
      } else {
        g.Polygon({{0, 0}, {g.l, g.h}, {-g.l, g.h}}, style == zwtsMac ? g.Face : frame);
      }
      break;
    }
    case zwtsMetal:
    case zwtsNew:
    case zwtsPSNew:
    case zwtsWindows:
      g.Face = Or(faceColor, clBtnFace);
      g.h = std::max(height, g.l);
      frameColor = Or(frameColor, clHighlight);
      if (focused) {
        DrawFocusedPlate(g, style, frameColor);
      } else {
        DrawPlate(g, style, frameColor);
      }
      break;
  }
}

}  // namespace

void zwdDrawDownSlider(QPainter& painter, TPoint tip, int width, int height, TZWDeThumbStyle style,
                       bool focused, TColor frameColor, TColor faceColor) {
  DrawSlider(Direction::Down, painter, tip, width, height, style, focused, frameColor, faceColor);
}
void zwdDrawUpSlider(QPainter& painter, TPoint tip, int width, int height, TZWDeThumbStyle style,
                     bool focused, TColor frameColor, TColor faceColor) {
  DrawSlider(Direction::Up, painter, tip, width, height, style, focused, frameColor, faceColor);
}
void zwdDrawLeftSlider(QPainter& painter, TPoint tip, int width, int height, TZWDeThumbStyle style,
                       bool focused, TColor frameColor, TColor faceColor) {
  DrawSlider(Direction::Left, painter, tip, width, height, style, focused, frameColor, faceColor);
}
void zwdDrawRightSlider(QPainter& painter, TPoint tip, int width, int height, TZWDeThumbStyle style,
                        bool focused, TColor frameColor, TColor faceColor) {
  DrawSlider(Direction::Right, painter, tip, width, height, style, focused, frameColor, faceColor);
}

}  // namespace orv
