#include "driver/render/drawing/path_shapes.h"

#include <gtest/gtest.h>

namespace thermdrv {
namespace {

using namespace platform;

PATHOBJ Lines(std::initializer_list<POINTL> points, bool closed = false) {
  PATHOBJ path;
  for (const POINTL& point : points) {
    const POINTFIX fixed = {point.x * kFixOne, point.y * kFixOne};
    &point == points.begin() ? path.MoveTo(fixed) : path.LineTo(fixed);
  }
  if (closed) path.CloseFigure();
  return path;
}

PATHOBJ Rectangles(std::initializer_list<RECTL> rects) {
  PATHOBJ path;
  for (const RECTL& rect : rects) path.AddRectangle(rect);
  return path;
}

TEST(PathShapes, RectanglesAreFilledWholeUnlessOneMayCutAnother) {
  EXPECT_EQ(FillShapes(Rectangles({{10, 20, 50, 21}, {50, 40, 10, 21}})),
            (PathShapes{{{10, 20, 50, 21}}, {{10, 21, 50, 40}}}));
  EXPECT_EQ(FillShapes(Rectangles({{10, 10, 90, 90}, {20, 20, 80, 80}})), std::nullopt);
  EXPECT_EQ(FillShapes(Lines({{0, 0}, {9, 0}, {9, 9}, {1, 9}}, true)), std::nullopt);
}

TEST(PathShapes, StrokesBecomeBoxesAndLines) {
  const LINEATTRS wide = {.elWidth = 5};
  const auto with = [&](auto LINEATTRS::*field, auto value) {
    LINEATTRS line = wide;
    line.*field = value;
    return line;
  };
  const PATHOBJ rule = Lines({{50, 20}, {10, 20}});
  const struct {
    PATHOBJ Path;
    LINEATTRS Line;
    std::optional<PathShapes> Expected;
    XFORMOBJ Transform = {};
  } cases[] = {
      {Rectangles({{10, 20, 50, 40}}), wide, PathShapes{{{8, 18, 53, 43}, 5}}},
      {rule, wide, PathShapes{{{10, 18, 50, 23}}}},
      {rule, with(&LINEATTRS::iEndCap, ENDCAP_SQUARE), PathShapes{{{8, 18, 52, 23}}}},
      {rule, with(&LINEATTRS::elWidth, 0.5f), PathShapes{{{10, 18, 50, 23}}}, {0, 10, -10, 0}},
      // An open figure gets no line from its end to its start. The corner where its lines meet is
      // filled.
      {Lines({{10, 20}, {50, 20}, {50, 40}}), wide,
       PathShapes{{{10, 18, 52, 23}}, {{48, 18, 53, 40}}}},
      {rule, wide, std::nullopt, {1, 0, 0, 2}},
      {rule, with(&LINEATTRS::iEndCap, ENDCAP_ROUND), std::nullopt},
      {rule, with(&LINEATTRS::pstyle, std::vector<float>{2, 2}), std::nullopt},
      {rule, with(&LINEATTRS::fl, 0u), std::nullopt},
      {Rectangles({{10, 20, 50, 40}}), with(&LINEATTRS::iJoin, JOIN_ROUND), std::nullopt},
      {Lines({{10, 20}, {50, 20}, {50, 40}}, true), wide, std::nullopt},
  };
  for (int index = 0; const auto& c : cases)
    EXPECT_EQ(StrokeShapes(c.Path, c.Line, c.Transform), c.Expected) << index++;

  const PATHOBJ letterL = Lines({{0, 0}, {9, 0}, {9, 20}, {30, 20}, {30, 30}, {0, 30}}, true);
  EXPECT_EQ(StrokeShapes(letterL, {}, {})->size(), 6u);
}

}  // namespace
}  // namespace thermdrv
