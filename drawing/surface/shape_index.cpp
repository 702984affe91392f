#include "drawing/surface/shape_index.h"

#include <QVarLengthArray>
#include <cmath>
#include <numeric>
#include <ranges>

namespace orv {

TShapeIndex::TShapeIndex(const TZWDeContainer& layer) {
  std::vector<TEntry> entries;
  entries.reserve(layer.Items().size());
  TRectF bounds;
  double width = 0;
  double height = 0;
  for (const ShapePtr& shape : layer.Items()) {
    if (!shape->Visible()) continue;
    const TRectF& extent = shape->Extent();
    bounds = entries.empty() ? extent : TRectF(bounds.United(extent));
    width += extent.Width();
    height += extent.Height();
    entries.push_back({extent, shape.get(), static_cast<int>(entries.size()), 0});
  }
  if (entries.empty()) return;

  // Chooses a cell size that gives about four shapes per cell, with cells larger than most shapes.
  const auto count = static_cast<double>(entries.size());
  const double side = std::ceil(std::sqrt(count) / 2);
  FLeft = bounds.Left;
  FTop = bounds.Top;
  FCellWidth = std::max({bounds.Width() / side, 2 * width / count, 1.0});
  FCellHeight = std::max({bounds.Height() / side, 2 * height / count, 1.0});
  FColumns = FRows = static_cast<int>(side);

  std::vector<int> ends(static_cast<size_t>(FColumns * FRows) + 1);
  for (TEntry& entry : entries) {
    entry.Cell = CellOf(entry.Extent);
    ++ends[static_cast<size_t>(entry.Cell)];
  }
  std::partial_sum(ends.begin(), ends.end(), ends.begin());
  FCellEnds = ends;
  FEntries.resize(entries.size());
  // Counting down from the last entry keeps the shapes of each cell in order.
  for (const TEntry& entry : entries | std::views::reverse)
    FEntries[static_cast<size_t>(--ends[static_cast<size_t>(entry.Cell)])] = entry;
}

int TShapeIndex::CellOf(const TRectF& extent) const {
  // NaN fails this comparison, so such a shape counts as large.
  const bool isSmall = extent.Width() <= FCellWidth && extent.Height() <= FCellHeight;
  if (!isSmall) return FColumns * FRows;
  const TPointF center = extent.Center();
  return RowOf(center.y) * FColumns + ColumnOf(center.x);
}

std::vector<TZWDeShapeBase*> TShapeIndex::Near(const TRectF& area) const {
  if (FEntries.empty()) return {};
  QVarLengthArray<const TEntry*, 32> found;
  const auto look = [&](int cell) {
    const auto index = static_cast<size_t>(cell);
    const int begin = cell == 0 ? 0 : FCellEnds[index - 1];
    for (int i = begin; i < FCellEnds[index]; ++i) {
      const TEntry& entry = FEntries[static_cast<size_t>(i)];
      const TRectF& r = entry.Extent;
      if (r.Left <= area.Right && area.Left <= r.Right && r.Top <= area.Bottom &&
          area.Top <= r.Bottom)
        found.push_back(&entry);
    }
  };
  const int lastRow = RowOf(area.Bottom + FCellHeight / 2);
  const int lastColumn = ColumnOf(area.Right + FCellWidth / 2);
  for (int row = RowOf(area.Top - FCellHeight / 2); row <= lastRow; ++row) {
    for (int column = ColumnOf(area.Left - FCellWidth / 2); column <= lastColumn; ++column)
      look(row * FColumns + column);
  }
  look(FColumns * FRows);

  std::ranges::sort(found, {}, &TEntry::Order);
  std::vector<TZWDeShapeBase*> shapes;
  shapes.reserve(static_cast<size_t>(found.size()));
  for (const TEntry* const entry : found) shapes.push_back(entry->Shape);
  return shapes;
}

}  // namespace orv
