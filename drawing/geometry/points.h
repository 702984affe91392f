// Points. TPointF is for stored coordinates in single precision, and TPoint for whole pixels.
// Unlike Qt's types, they are compared exactly.
#pragma once

#include <QPoint>
#include <QPointF>
#include <cstdint>
#include <type_traits>
#include <vector>

#include "common/units.h"

namespace orv {

template <typename T>
concept Number = std::is_arithmetic_v<T>;

struct TPoint {
  int32_t x = 0;
  int32_t y = 0;

  bool operator==(const TPoint&) const = default;
  friend constexpr TPoint operator+(TPoint a, TPoint b) { return {a.x + b.x, a.y + b.y}; }
  friend constexpr TPoint operator-(TPoint a, TPoint b) { return {a.x - b.x, a.y - b.y}; }

  QPoint ToQt() const { return {x, y}; }
};

struct TPointF {
  float x = 0;
  float y = 0;

  constexpr TPointF() = default;
  // Accepts doubles too, so that the results of calculations need no cast.
  template <Number X, Number Y>
  constexpr TPointF(X atX, Y atY) : x(static_cast<float>(atX)), y(static_cast<float>(atY)) {}
  constexpr explicit TPointF(TPoint p) : TPointF(p.x, p.y) {}

  bool operator==(const TPointF&) const = default;
  friend constexpr TPointF operator+(TPointF a, TPointF b) { return {a.x + b.x, a.y + b.y}; }
  friend constexpr TPointF operator-(TPointF a, TPointF b) { return {a.x - b.x, a.y - b.y}; }

  void Zoom(double factor) { *this = {x * factor, y * factor}; }
  void MMToInternalUnits() { Zoom(CoordsPixelsPerMMConvertValue); }
  void InternalUnitsToMM() {
    const double unitsPerMM = CoordsPixelsPerMMConvertValue;
    *this = {x / unitsPerMM, y / unitsPerMM};
  }
  TPointF ToInch() const { return {x / 25.4, y / 25.4}; }

  QPointF ToQt() const { return {x, y}; }
};

using TPointArray = std::vector<TPoint>;
using TDPointArray = std::vector<TPointF>;

}  // namespace orv
