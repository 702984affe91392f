// A spatial index that quickly finds the shapes near a place among thousands on a layer. It is a
// snapshot of the layer: build a new one after a change.
#pragma once

#include "drawing/containers/container.h"

namespace orv {

class TShapeIndex {
 public:
  explicit TShapeIndex(const TZWDeContainer& layer);

  // The visible shapes whose extent touches `area`, back to front.
  std::vector<TZWDeShapeBase*> Near(const TRectF& area) const;

 private:
  struct TEntry {
    TRectF Extent;
    TZWDeShapeBase* Shape;
    int Order;
    int Cell;
  };
  int ColumnOf(double x) const { return CellOf(x - FLeft, FCellWidth, FColumns); }
  int RowOf(double y) const { return CellOf(y - FTop, FCellHeight, FRows); }
  // The row or column at a distance from the grid's start. NaN gives the first one.
  static int CellOf(double distance, double length, int count) {
    return static_cast<int>(std::min(std::max(0.0, distance / length), count - 1.0));
  }
  int CellOf(const TRectF& extent) const;

  // The shapes are sorted into a grid of equal cells by their centre, so none extends more than
  // half a cell beyond its own. Shapes that are larger than a cell are kept in an extra cell at the
  // end.
  std::vector<TEntry> FEntries;  // sorted by cell
  std::vector<int> FCellEnds;    // the number of entries up to the end of each cell
  double FLeft = 0;
  double FTop = 0;
  double FCellWidth = 1;
  double FCellHeight = 1;
  int FColumns = 1;
  int FRows = 1;
};

}  // namespace orv
