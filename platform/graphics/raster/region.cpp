#include "platform/graphics/raster/region.h"

#include "platform/graphics/raster/mask.h"

namespace platform {
namespace {

// Returns the first dot from x on whose coverage differs from `covered`, or `end`.
int EndOfRun(const Mask& mask, int x, int y, int end, bool covered) {
  const uint8_t uniform = covered ? 0xFF : 0x00;
  while (x < end && mask.Covers(x, y) == covered)
    x += x % 8 == 0 && *mask.At(x / 8, y) == uniform ? 8 : 1;
  return std::min(x, end);
}

void AddCoveredRuns(const Mask& mask, const RECTL& row, std::vector<RECTL>& runs) {
  for (int x = row.left; (x = EndOfRun(mask, x, row.top, row.right, false)) < row.right;) {
    const int end = EndOfRun(mask, x, row.top, row.right, true);
    runs.push_back({x, row.top, end, row.bottom});
    x = end;
  }
}

}  // namespace

Region::Region(const RECTL& rect) {
  if (!rect.IsEmpty()) AddBand({&rect, 1});
}

Region Region::Intersected(const PATHOBJ& path, FillRule rule) const {
  const RECTL area = FBounds.Intersected(FillBounds(path));
  std::vector<std::vector<RECTL>> rows(std::max(area.Height(), 0));
  RasterizeFill(path, rule, area, [&](const Mask& mask) {
    for (int y = mask.Bounds.top; y < mask.Bounds.bottom; ++y) {
      ForEachPart(FRects, {mask.Bounds.left, y, mask.Bounds.right, y + 1},
                  [&](const RECTL& row) { AddCoveredRuns(mask, row, rows[y - area.top]); });
    }
  });
  Region result;
  for (const std::vector<RECTL>& row : rows) result.AddBand(row);
  return result;
}

Region Region::Intersected(const RECTL& rect) const {
  Region result;
  std::vector<RECTL> band;
  ForEachPart(FRects, rect, [&](const RECTL& part) {
    if (!band.empty() && band.back().top != part.top) {
      result.AddBand(band);
      band.clear();
    }
    band.push_back(part);
  });
  result.AddBand(band);
  return result;
}

void Region::AddBand(std::span<const RECTL> band) {
  if (band.empty()) return;
  if (FRects.empty()) FBounds = band.front();
  FBounds = {std::min(FBounds.left, band.front().left), FBounds.top,
             std::max(FBounds.right, band.back().right), band.front().bottom};

  const std::span<RECTL> lowest = std::span(FRects).subspan(FLowestBand);
  const auto continues = [](const RECTL& above, const RECTL& below) {
    return above.left == below.left && above.right == below.right && above.bottom == below.top;
  };
  if (std::ranges::equal(lowest, band, continues)) {
    for (RECTL& rect : lowest) rect.bottom = band.front().bottom;
  } else {
    FLowestBand = FRects.size();
    FRects.insert(FRects.end(), band.begin(), band.end());
  }
}

}  // namespace platform
