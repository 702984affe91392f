// Reads and writes positions and rectangles, which XML holds in millimetres. They survive the round
// trip exactly, and missing values read as 0.
#pragma once

#include "drawing/geometry/rects.h"
#include "drawing/xml/xml_values.h"

namespace orv::xml {

inline void WriteLength(pugi::xml_node node, const char* name, float units) {
  Write(node, name, units / double{CoordsPixelsPerMMConvertValue});
}
inline float ReadLength(pugi::xml_node node, const char* name) {
  const double units = ReadDouble(node, name, 0) * CoordsPixelsPerMMConvertValue;
  return std::abs(units) <= std::numeric_limits<float>::max() ? static_cast<float>(units) : 0;
}

inline void WritePosition(pugi::xml_node node, TPointF p) {
  WriteLength(node, "x", p.x);
  WriteLength(node, "y", p.y);
}
inline TPointF ReadPosition(pugi::xml_node node) {
  return {ReadLength(node, "x"), ReadLength(node, "y")};
}

inline void WriteRect(pugi::xml_node node, const TRectF& r) {
  WriteLength(node, "Left", r.Left);
  WriteLength(node, "Top", r.Top);
  WriteLength(node, "Right", r.Right);
  WriteLength(node, "Bottom", r.Bottom);
}
// Reads a rectangle. Right is never less than Left, and Bottom is never less than Top.
inline TRectF ReadRect(pugi::xml_node node) {
  const float left = ReadLength(node, "Left");
  const float top = ReadLength(node, "Top");
  return {left, top, std::max(left, ReadLength(node, "Right")),
          std::max(top, ReadLength(node, "Bottom"))};
}

}  // namespace orv::xml
