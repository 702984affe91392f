// Finds those of a layer's shapes that lie near a place, among thousands of them. It shows the
// layer as it was when the index was made.
#pragma once

#include "drawing/containers/container.h"

namespace orv {

class TShapeIndex {
 public:
  explicit TShapeIndex(const TZWDeContainer& layer);

  // The visible shapes whose extent touches the area, back to front.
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
  // NaN gives the first cell.
  static int CellOf(double distance, double length, int count) {
    return static_cast<int>(std::min(std::max(0.0, distance / length), count - 1.0));
  }
  int CellOf(const TRectF& extent) const;

  // A grid of equal cells. Each shape lies in the one that holds its centre, so none reaches
  // further than half a cell out of it. Those that are larger than a cell lie in one more cell at
  // the end.
  std::vector<TEntry> FEntries;  // by cell
  std::vector<int> FCellEnds;    // the number of entries up to the end of each cell
  double FLeft = 0;
  double FTop = 0;
  double FCellWidth = 1;
  double FCellHeight = 1;
  int FColumns = 1;
  int FRows = 1;
};

}  // namespace orv
