// Estimates how long Qt needs to fill an area of a picture, from the edges of that area.
#pragma once

#include <QPointF>
#include <vector>

namespace orv {

// Qt notes every dot that an edge touches. It has memory for few of them, so it paints an area in
// bands: the more dots there are in a row, the fewer rows has a band. Each band costs
// - a look at all edges,
// - a walk along the whole length of those that cross it, unless they are upright,
// - for each dot of an edge, a search among the dots that are already known in its row.
class TFillingTime {
 public:
  static constexpr int kSide = 1000;  // The picture has so many rows and columns.

  // Adds an edge of the area, or several at about the same place. The coordinates count dots.
  void AddEdge(QPointF a, QPointF b, double count = 1);
  // Returns the time to fill the area. The next edge begins another one.
  double TakeSeconds();

  // Returns the nearest point of the picture.
  static QPointF Inside(QPointF point);

 private:
  // The sums over all edges that cross a row, each minus that of the row above.
  struct TRow {
    double Steps = 0;  // of a walk along the whole edges
    double Dots = 0;   // in this row
  };
  struct TArea {
    double Edges = 0;
    double Steps = 0;
    // The part of the picture that the edges reach.
    int Top = kSide;
    int Bottom = 0;  // the row below the last
    double Left = kSide;
    double Right = 0;
  };

  std::vector<TRow> FRows = std::vector<TRow>(kSide + 1);
  TArea FArea;
};

}  // namespace orv
