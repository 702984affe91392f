#include "driver/render/graphics/cell_cutting.h"

#include "base/one_of.h"
#include "driver/render/graphics/cell_grid.h"
#include "driver/render/graphics/cell_output.h"
#include "driver/render/graphics/formats/raster_graphic.h"
#include "driver/render/graphics/formats/runs.h"
#include "driver/render/graphics/graphic_data.h"
#include "driver/render/graphics/stored_cells.h"

namespace thermdrv {
namespace {

// Sends a part of a picture. Each part has its own number in the printer.
void EmitPiece(DriverPdev& pdev, const GraphicCell& piece) {
  EmitGraphicCell(pdev, piece);
  ++pdev.ElementAux1;
}

// Copies whole bytes of the picture, starting with the byte that contains the area's left edge.
// Outside the area, the copy is blank.
Raster CopyArea(const BitRows& picture, const Rect& area, int stride, uint8_t blank) {
  Raster copy(area.Width(), area.Height(), stride, blank);
  const int first = std::min(area.Left / 8, picture.Stride);
  const int count = std::min(BytesFor(area.Width()), picture.Stride - first);
  for (int y = area.Top; y < std::min(area.Bottom, picture.Height); ++y)
    copy.PutBytes(0, y - area.Top, picture.PaddedRow(y).subspan(first, count));
  return copy;
}

// Returns the size of a strip in dots, which is the product of two settings. Without a valid size,
// the strip is the whole picture.
int StripSize(DriverPdev& pdev, int blocks, int blockSize, int whole) {
  const int64_t size = int64_t(pdev.Param(blocks)) * pdev.Param(blockSize);
  return size > 0 && size <= whole ? int(size) : whole + 1;
}

GraphicCell TrimBlockCell(DriverPdev& pdev, GraphicCell cell) {
  const uint8_t blank = BlankByte(pdev);
  if (IsTypeBetween(pdev, 1, 15)) return Trim(cell, blank, 8);
  switch (pdev.PrinterType()) {
    case 700:
      return Trim(cell, blank);
    case 1100:
      cell.Rows.Width = 8 * BytesToLastInkColumn(cell.Rows, blank);
      [[fallthrough]];
    case 400:
      return TrimBottom(cell, blank);
    default:
      return cell;
  }
}

void EmitInkedBlocks(DriverPdev& pdev, const GraphicCell& picture) {
  const uint8_t blank = BlankByte(pdev);
  const bool countsUpward = pdev.Param("TopDown"_param) && pdev.PrinterType() != 700;
  const std::vector<Rect> areas =
      CutGraphicCells(picture.Rows, blank, BlockSizeOf(pdev), pdev.Param("MaxHBlockNum"_param),
                      pdev.Param("MaxVBlockNum"_param));
  for (const Rect& area : areas) {
    // A copy is needed, because several formats also send the padding of a row. It must not contain
    // the dots beside the area.
    const Raster dots = CopyArea(picture.Rows, area, (area.Width() + 15) / 16 * 2, blank);
    const int y = picture.Y + (countsUpward ? -area.Top : area.Top);
    EmitPiece(pdev, TrimBlockCell(pdev, {picture.X + area.Left, y, dots.Rows()}));
  }
  if (!areas.empty()) --pdev.ElementAux1;
}

void EmitTrimmed(DriverPdev& pdev, const GraphicCell& picture) {
  constexpr int kHeightLimitedFamily = 208, kHeightLimit = 400;
  const int step = GraphicFormatOf(pdev) == GraphicFormat::MirroredRuns ? 32 : 1;
  const GraphicCell lower = TrimTop(picture, BlankByte(pdev), step);
  GraphicCell cell = TrimBottom(lower, BlankByte(pdev), step);
  const bool lastRowIsAtY =
      (pdev.Param("TopDown"_param) && pdev.PrinterType() != 904) || IsTypeBetween(pdev, 900, 903);
  if (lastRowIsAtY) cell.Y = picture.Y + lower.Rows.Height - cell.Rows.Height;
  if (pdev.Family() == kHeightLimitedFamily)
    cell.Rows.Height = std::min(cell.Rows.Height, kHeightLimit);
  EmitGraphicCell(pdev, cell);
}

void EmitBufferStrips(DriverPdev& pdev, const GraphicCell& picture) {
  const int height = picture.Rows.Height;
  if (picture.Rows.Width == 0) return;
  const int rows = 8 * std::clamp(pdev.Param("MinBuffer"_param) / picture.Rows.Width, 0, height);
  const bool countsUpward = pdev.Family() == 212;
  const bool followsTrimming = pdev.Param("Download"_param) != 0 && !countsUpward;
  for (int top = 0; rows > 0 && top < height; top += rows) {
    GraphicCell strip = picture.Strip(top, std::min(rows, height - top));
    if (countsUpward) strip.Y = picture.Y + height - top - strip.Rows.Height;
    GraphicCell cell = TrimTop(strip, BlankByte(pdev));
    if (!followsTrimming) cell.Y = strip.Y;
    if (cell.Rows.Height > 0) EmitGraphicCell(pdev, cell);
  }
}

void EmitTrimmedIfPlaced(DriverPdev& pdev, const GraphicCell& picture) {
  const bool placesPictures = (GetDownloadMode(pdev) != 0 && pdev.Param("ImmediatePrint"_param) &&
                               pdev.Param("DrawMode"_param) != 3) ||
                              pdev.Family() == 508 ||
                              base::IsOneOf(pdev.PrinterType(), 850, 1100, 1120);
  GraphicCell cell = placesPictures ? Trim(picture, BlankByte(pdev)) : picture;
  if (cell.Rows.Height == 0 && pdev.Param("SendEmptyElements"_param))
    cell = picture.Strip(0, std::min(picture.Rows.Height, 1));
  EmitGraphicCell(pdev, cell);
}

void EmitSplitAtGaps(DriverPdev& pdev, const GraphicCell& picture) {
  constexpr int kWidestKeptGap = 8;
  const uint8_t blank = BlankByte(pdev);
  const GraphicCell inked = Trim(picture, blank);
  int top = 0, gap = 0;
  for (int y = 0; y < inked.Rows.Height; ++y) {
    if (AllBytesEqual(inked.Rows.PaddedRow(y), blank)) {
      ++gap;
      continue;
    }
    if (gap > kWidestKeptGap) {
      EmitPiece(pdev, inked.Strip(top, y - gap - top));
      top = y;
    }
    gap = 0;
  }
  EmitGraphicCell(pdev, inked.Strip(top, inked.Rows.Height - top));
}

// Sends the picture in strips of rows. The last strip is sent even if it is empty.
void EmitRowStrips(DriverPdev& pdev, const GraphicCell& picture) {
  const GraphicCell inked = Trim(picture, BlankByte(pdev));
  const int height = inked.Rows.Height;
  const int rows = StripSize(pdev, "MaxVBlockNum"_param, "MinVBlockSize"_param, height);
  for (int top = 0; top <= height; top += rows)
    EmitPiece(pdev, inked.Strip(top, std::min(rows, height - top)));
}

void EmitColumnStrips(DriverPdev& pdev, const GraphicCell& picture) {
  const GraphicCell inked = Trim(picture, BlankByte(pdev));
  const int width = inked.Rows.Width, height = inked.Rows.Height;
  const int columns = StripSize(pdev, "MaxHBlockNum"_param, "MinHBlockSize"_param, width);
  for (int strip = 0; strip <= width / columns; ++strip) {
    const Rect area = Rect::At({8 * strip * BytesFor(columns), 0},
                               std::min(columns, width - strip * columns), height);
    const Raster dots = CopyArea(inked.Rows, area, BytesFor(area.Width()), BlankByte(pdev));
    GraphicCell rest{inked.X + strip * columns, inked.Y, dots.Rows()};
    while (rest.Rows.Height > 0) {
      const int rows = CountRowsWithinLimit(rest.Rows, kPictureByteLimit);
      EmitPiece(pdev, rest.Strip(0, rows));
      rest = rest.Strip(rows, rest.Rows.Height - rows);
    }
  }
}

}  // namespace

void EmitCells(DriverPdev& pdev, const GraphicCell& picture, CuttingMode mode) {
  switch (mode) {
    case CuttingMode::InkedBlocks:
      return EmitInkedBlocks(pdev, picture);
    case CuttingMode::Trimmed:
      return EmitTrimmed(pdev, picture);
    case CuttingMode::BufferStrips:
      return EmitBufferStrips(pdev, picture);
    case CuttingMode::TrimmedIfPlaced:
      return EmitTrimmedIfPlaced(pdev, picture);
    case CuttingMode::StoredForPageEnd:
      return StoreCellForPageEnd(pdev, picture);
    case CuttingMode::StoredForDownload:
      return pdev.Param("NativeGr"_param) ? EmitGraphicCell(pdev, picture)
                                          : StoreCellForDownload(pdev, picture);
    case CuttingMode::SplitAtGaps:
      return EmitSplitAtGaps(pdev, picture);
    case CuttingMode::RowStrips:
      return EmitRowStrips(pdev, picture);
    case CuttingMode::ColumnStrips:
      return EmitColumnStrips(pdev, picture);
    default:
      return EmitGraphicCell(pdev, picture);
  }
}

}  // namespace thermdrv
