#include "driver/render/graphics/page_raster.h"

#include "driver/render/context/job_kinds.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/graphics/formats/raster.h"
#include "driver/render/graphics/formats/runs.h"
#include "driver/render/graphics/page_cells.h"
#include "driver/render/graphics/stored_cells.h"

namespace thermdrv {
namespace {

using Cells = std::vector<StoredCell>;

// Returns whether blank rows are skipped. The printer is then told how many, and where the next
// rows begin.
bool SkipsBlankRows(DriverPdev& pdev) {
  return pdev.Param("Download"_param) == 2;
}

// Moves the label to the right end of the print head.
void AlignToHead(DriverPdev& pdev) {
  constexpr int kHeadDots = 832;
  const int shift = kHeadDots - std::clamp(pdev.Param("PageWidth"_param), 0, kFarthestPosition);
  for (StoredCell& cell : pdev.StoredCells) {
    cell.X += shift;
    if (cell.X + cell.Width > kHeadDots) --cell.X;
  }
}

void SendMergedRows(DriverPdev& pdev, const Cells& cells, int slot) {
  int width = 0, height = 0;
  for (const StoredCell& cell : cells) {
    width = std::max(width, cell.X + cell.Width);
    height = std::max(height, cell.Y + cell.Height);
  }
  ResetObjectParams(pdev);
  pdev.SetParams({{"y"_param, 0}, {"height"_param, height}});
  SendModelEscape(pdev, "GrStart"_slot);
  for (int y = 0; y < height; ++y) {
    Raster line(width, 1, BytesFor(width), 0x00);
    for (const StoredCell& cell : cells)
      if (y >= cell.Y && y < cell.Y + cell.Height)
        line.PutBytes((cell.X + 4) / 8, 0, RowsOf(cell).PaddedRow(y - cell.Y));
    SendGraphicLine(pdev, slot, 0, width, line.Row(0));
  }
}

void SendRowsInTurn(DriverPdev& pdev, const Cells& cells, int slot) {
  for (int y = 0; y < cells[0].Height; ++y) {
    for (const StoredCell& cell : cells) {
      if (y >= cell.Height) continue;
      pdev.SetPageData(AsText(RowsOf(cell).PaddedRow(y)));
      SendModelEscape(pdev, slot);
    }
  }
}

void StartStackedGraphic(DriverPdev& pdev, const Cells& cells, int x) {
  int height = 0;
  for (const StoredCell& cell : cells) height += cell.Height;
  CountElement(pdev);
  ResetObjectParams(pdev);
  SetGraphicArea(pdev, x, cells[0].Y, cells[0].Width, height);
  SetPlaneAndSide(pdev);
  pdev.SetParams(
      {{"Size"_param, height * cells[0].Stride}, {"CharNum"_param, ElementNumber(pdev) - 1}});
  SendModelEscape(pdev, "GrStart"_slot);
  ResetObjectParams(pdev);
}

void SendStackedRows(DriverPdev& pdev, const Cells& cells, int slot) {
  constexpr int kLongestSkippingRow = 99;
  const StoredCell& first = cells[0];
  const bool skips = SkipsBlankRows(pdev);
  const int indent = BytesFor(std::max(first.X, 0));
  StartStackedGraphic(pdev, cells, skips ? indent : first.X);

  const int margin = skips ? 0 : indent, length = margin + BytesFor(first.Width);
  const int sentLength = skips ? std::min(length, kLongestSkippingRow) : length;
  int skipped = skips ? std::max(first.Y, 0) : 0;
  for (int y = skipped; y < first.Y; ++y)
    SendGraphicLine(pdev, slot, first.X, first.Width, std::vector<uint8_t>(length));
  for (const StoredCell& cell : cells) {
    for (int y = 0; y < cell.Height; ++y) {
      Raster line(8 * length, 1, length, 0x00);
      line.PutBytes(margin, 0, RowsOf(cell).PaddedRow(y));
      if (skips && AllBytesEqual(line.Row(0), 0x00)) {
        ++skipped;
        continue;
      }
      if (skips)
        pdev.SetParams({{"Size"_param, sentLength}, {"height"_param, std::exchange(skipped, 0)}});
      pdev.SetParam("y"_param, y);
      SendGraphicLine(pdev, slot, first.X, first.Width, line.Row(0).first(sentLength));
    }
  }
}

}  // namespace

void FindBitmapInkBounds(const BitRows& band, Rect& bounds) {
  constexpr uint8_t kPaper = 0xFF;
  const auto toWords = [](int dots) { return (dots + 15) / 16 * 16; };
  const int length = std::min(toWords(band.Width) / 8, band.Stride);
  for (int y = 0; y < band.Height; ++y) {
    const BitRows row{band.PaddedRow(y).data(), 8 * length, 1, band.Stride};
    const auto first = int(CountLeading(row.Row(0), kPaper));
    if (first == length) continue;
    if (bounds.Top >= bounds.Bottom) bounds.Top = y;
    bounds = {std::min(toWords(bounds.Left), first / 2 * 16), std::min(bounds.Top, y),
              toWords(std::max(bounds.Right, 8 * BytesToLastInkColumn(row, kPaper))),
              std::max(bounds.Bottom, y + 1)};
  }
}

void EmitPageRaster(DriverPdev& pdev) {
  const Cells& cells = pdev.StoredCells;
  if (cells.empty()) return;
  if (!SkipsBlankRows(pdev)) AlignToHead(pdev);
  const int slot = SelectGraphicLineSlot(pdev);
  const bool takesWholeRowsOnly = pdev.Family() == 228;
  if (cells.size() == 1 || cells[0].Y != cells[1].Y)
    SendStackedRows(pdev, cells, slot);
  else if (takesWholeRowsOnly)
    SendMergedRows(pdev, cells, slot);
  else
    SendRowsInTurn(pdev, cells, slot);
  ResetObjectParams(pdev);
}

}  // namespace thermdrv
