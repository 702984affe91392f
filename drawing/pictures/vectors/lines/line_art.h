// The lines and areas of a CAD drawing or a plot. It is shown without a border, and no line of it
// is thinner than a dot of the device.
#pragma once

#include <QColor>
#include <QPainterPath>
#include <vector>

#include "drawing/pictures/formats/vector_graphic.h"

namespace orv {

// Lengths are in the units of the path.
struct TMark {
  QPainterPath Path;
  QColor Color = Qt::black;
  bool Filled = false;
  // Of a line its width, of an area that of its thinnest part.
  double Width = 0;
  bool Rounded = false;       // the ends and corners of a line
  QList<double> Dashes = {};  // dash, gap, dash, gap, ...
};

// Collects marks, and keeps a small file from taking much time or memory. Throws EInvalidGraphic.
class TLineArt {
 public:
  // Accounts for work that a reader is about to do, in points of a path or steps of like cost.
  void Spend(double steps);
  // `placement` leads to coordinates whose y axis points down.
  void Add(TMark mark, const QTransform& placement = {});
  bool IsEmpty() const { return FMarks.empty(); }
  TVectorImage Finish() &&;

 private:
  std::vector<TMark> FMarks;
  double FSteps = 0;
};

}  // namespace orv
