#include "driver/render/graphics/cell_grid.h"

#include <map>

#include "driver/render/graphics/formats/runs.h"

namespace thermdrv {
namespace {

bool HoldsInk(const BitRows& picture, uint8_t blank, const Rect& area) {
  const int first = area.Left / 8, end = std::min(BytesFor(area.Right), picture.Stride);
  for (int y = area.Top; y < std::min(area.Bottom, picture.Height); ++y)
    if (!AllBytesEqual(picture.PaddedRow(y).subspan(first, end - first), blank)) return true;
  return false;
}

// Returns the runs of blocks with ink in the row of blocks that begins at `top`.
std::vector<Rect> InkedRuns(const BitRows& picture, uint8_t blank, BlockSize block, int top,
                            int mostAcross) {
  std::vector<Rect> runs;
  for (int left = 0; left < picture.Width; left += block.Width) {
    const Rect area = Rect::At({left, top}, block.Width, block.Height);
    if (!HoldsInk(picture, blank, area)) continue;
    if (!runs.empty() && runs.back().Right == left &&
        runs.back().Width() / block.Width != mostAcross)
      runs.back().Right = area.Right;
    else
      runs.push_back(area);
  }
  return runs;
}

}  // namespace

std::vector<Rect> CutGraphicCells(const BitRows& picture, uint8_t blank, BlockSize block,
                                  int mostAcross, int mostDown) {
  std::vector<Rect> areas;
  std::map<std::pair<int, int>, size_t> lowest;  // by left and right edge
  for (int top = 0; top < picture.Height; top += block.Height) {
    for (const Rect& run : InkedRuns(picture, blank, block, top, mostAcross)) {
      const auto [above, isNew] = lowest.try_emplace({run.Left, run.Right});
      if (!isNew && areas[above->second].Bottom == top) {
        areas[above->second].Bottom = run.Bottom;
      } else {
        above->second = areas.size();
        areas.push_back(run);
      }
    }
  }

  std::vector<Rect> cells;
  for (Rect rest : areas) {
    const int blocks = rest.Height() / block.Height;
    InPieces(blocks, mostDown > 0 ? mostDown : blocks, [&](int count) {
      cells.push_back(Rect::At(rest.TopLeft(), rest.Width(), count * block.Height));
      rest.Top = cells.back().Bottom;
    });
  }
  return cells;
}

}  // namespace thermdrv
