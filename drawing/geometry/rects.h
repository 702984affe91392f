// Rectangles. TRectF is for stored coordinates in single precision, and TRect for whole pixels.
// Unlike Qt's types, the width is Right - Left, and points on the right and bottom edges are
// outside.
#pragma once

#include <QRect>
#include <QRectF>
#include <array>

#include "drawing/geometry/points.h"

namespace orv {

template <typename T, typename Point>
struct TRectOf {
  T Left{};
  T Top{};
  T Right{};
  T Bottom{};

  bool operator==(const TRectOf&) const = default;

  // An empty rectangle at the point.
  static constexpr TRectOf At(Point p) { return {p.x, p.y, p.x, p.y}; }

  constexpr T Width() const { return Right - Left; }
  constexpr T Height() const { return Bottom - Top; }
  constexpr bool IsEmpty() const { return !(Left < Right && Top < Bottom); }
  constexpr Point TopLeft() const { return {Left, Top}; }
  constexpr Point BottomRight() const { return {Right, Bottom}; }

  constexpr bool Contains(Point p) const {
    return p.x >= Left && p.x < Right && p.y >= Top && p.y < Bottom;
  }
  constexpr bool Intersects(const TRectOf& other) const {
    return Left < other.Right && other.Left < Right && Top < other.Bottom && other.Top < Bottom;
  }
  // The common part of both rectangles, empty when they don't overlap.
  constexpr TRectOf Intersected(const TRectOf& other) const {
    if (!Intersects(other)) return {};
    return {std::max(Left, other.Left), std::max(Top, other.Top), std::min(Right, other.Right),
            std::min(Bottom, other.Bottom)};
  }
  // The bounding box of both rectangles. An empty rectangle counts too.
  constexpr TRectOf United(const TRectOf& other) const {
    return {std::min(Left, other.Left), std::min(Top, other.Top), std::max(Right, other.Right),
            std::max(Bottom, other.Bottom)};
  }
  constexpr TRectOf Moved(T dx, T dy) const {
    return {Left + dx, Top + dy, Right + dx, Bottom + dy};
  }
  constexpr TRectOf United(Point p) const { return United(At(p)); }
  // The rectangle with every side moved outwards by `by`.
  constexpr TRectOf Grown(T by) const { return {Left - by, Top - by, Right + by, Bottom + by}; }
  // The rectangle with Left <= Right and Top <= Bottom.
  constexpr TRectOf Normalized() const {
    return {std::min(Left, Right), std::min(Top, Bottom), std::max(Left, Right),
            std::max(Top, Bottom)};
  }

  // The corners, clockwise from the top left.
  constexpr std::array<Point, 4> RectToArray() const {
    return {Point{Left, Top}, Point{Right, Top}, Point{Right, Bottom}, Point{Left, Bottom}};
  }
  // Moves a corner (an index into RectToArray) together with the two edges that meet there.
  constexpr void MoveCorner(int corner, Point by) {
    (corner == 0 || corner == 3 ? Left : Right) += by.x;
    (corner < 2 ? Top : Bottom) += by.y;
  }
};

struct TRect : TRectOf<int32_t, TPoint> {
  constexpr TRect() = default;
  constexpr TRect(int32_t left, int32_t top, int32_t right, int32_t bottom)
      : TRectOf{left, top, right, bottom} {}
  constexpr TRect(const TRectOf& other) : TRectOf(other) {}

  static TRect FromQt(const QRect& r) {
    return {r.left(), r.top(), r.left() + r.width(), r.top() + r.height()};
  }
  QRect ToQt() const { return {Left, Top, Width(), Height()}; }
};

struct TRectF : TRectOf<float, TPointF> {
  constexpr TRectF() = default;
  // Accepts doubles too, so that the results of calculations need no cast.
  template <Number L, Number T, Number R, Number B>
  constexpr TRectF(L left, T top, R right, B bottom)
      : TRectOf{static_cast<float>(left), static_cast<float>(top), static_cast<float>(right),
                static_cast<float>(bottom)} {}
  constexpr TRectF(const TRectOf& other) : TRectOf(other) {}

  constexpr TPointF Center() const { return {Left + Width() / 2.0, Top + Height() / 2.0}; }

  void Zoom(double factor) {
    *this = {Left * factor, Top * factor, Right * factor, Bottom * factor};
  }
  void MMToInternalUnits() { Zoom(CoordsPixelsPerMMConvertValue); }
  void InternalUnitsToMM() {
    const double unitsPerMM = CoordsPixelsPerMMConvertValue;
    *this = {Left / unitsPerMM, Top / unitsPerMM, Right / unitsPerMM, Bottom / unitsPerMM};
  }
  TRectF RectToInch() const { return {Left / 25.4, Top / 25.4, Right / 25.4, Bottom / 25.4}; }

  // Puts the edges in order for a world whose y points up: Top becomes the greater one.
  void WorldTransform() {
    if (Top < Bottom) std::swap(Top, Bottom);
    if (Left > Right) std::swap(Left, Right);
  }

  QRectF ToQt() const { return {Left, Top, Width(), Height()}; }
};

}  // namespace orv
