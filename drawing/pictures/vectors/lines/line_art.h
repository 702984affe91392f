// The lines and areas of a CAD drawing or a plot. They are painted without a margin, and no line is
// thinner than a dot of the device.
#pragma once

#include <QColor>
#include <QPainterPath>
#include <vector>

#include "drawing/pictures/formats/vector_graphic.h"

namespace orv {

// A line or a filled area. Its lengths are in the units of the path.
struct TMark {
  QPainterPath Path;
  QColor Color = Qt::black;
  bool Filled = false;
  // The width of a line, or the thickness of an area at its thinnest part.
  double Width = 0;
  bool Rounded = false;       // whether a line has round ends and corners
  QList<double> Dashes = {};  // dash, gap, dash, gap, ...
};

// Collects marks, and limits the time and memory that a small file can take. Throws
// EInvalidGraphic.
class TLineArt {
 public:
  // Counts work that a reader is about to do towards the limit, in path points or steps that cost
  // as much.
  void Spend(double steps);
  // Adds a mark. `placement` transforms it to coordinates whose y axis points down.
  void Add(TMark mark, const QTransform& placement = {});
  bool IsEmpty() const { return FMarks.empty(); }
  TVectorImage Finish() &&;

 private:
  std::vector<TMark> FMarks;
  double FSteps = 0;
};

}  // namespace orv
