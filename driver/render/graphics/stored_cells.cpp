#include "driver/render/graphics/stored_cells.h"

#include <utility>

#include "driver/render/context/job_kinds.h"
#include "driver/render/context/job_output.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/graphics/downloads.h"
#include "driver/render/graphics/formats/pcx.h"
#include "driver/render/graphics/formats/raster.h"
#include "driver/render/graphics/formats/raster_graphic.h"
#include "driver/render/graphics/formats/runs.h"
#include "driver/render/graphics/graphic_data.h"

namespace thermdrv {
namespace {

using Cells = std::vector<StoredCell>;

bool Store(DriverPdev& pdev, const GraphicCell& cell) {
  constexpr size_t kMostCells = 50;
  if (pdev.StoredCells.size() >= kMostCells) return false;
  const BitRows& rows = cell.Rows;
  pdev.StoredCells.push_back({cell.X,
                              cell.Y,
                              rows.Width,
                              rows.Height,
                              rows.Stride,
                              {rows.Data, rows.Data + ptrdiff_t(rows.Stride) * rows.Height}});
  return true;
}

bool IsLastBand(DriverPdev& pdev) {
  if (IsPrivateMode(pdev)) return pdev.ElementRect.Top >= 0;
  const int64_t width = pdev.Param("PageWidth"_param), height = pdev.Param("PageHeight"_param);
  return 2 * height < width ? pdev.BandRect.Right >= width : pdev.BandRect.Bottom >= height;
}

// Returns the rows of the cells side by side, with their padding.
Raster JoinSideBySide(const Cells& cells) {
  int width = 0, stride = 0;
  for (const StoredCell& cell : cells) {
    width += cell.Width;
    stride += cell.Stride;
  }
  Raster joined(width, cells[0].Height, stride, 0x00);
  int column = 0;
  for (const StoredCell& cell : cells) {
    for (int y = 0; y < cell.Height; ++y) joined.PutBytes(column, y, RowsOf(cell).PaddedRow(y));
    column += cell.Stride;
  }
  return joined;
}

Raster JoinStacked(const Cells& cells, bool lastOnTop) {
  int height = 0;
  for (const StoredCell& cell : cells) height += cell.Height;
  Raster joined(cells[0].Width, height, cells[0].Stride, 0x00);
  int row = 0;
  for (size_t i = 0; i < cells.size(); ++i) {
    const StoredCell& cell = cells[lastOnTop ? cells.size() - 1 - i : i];
    for (int y = 0; y < cell.Height; ++y) joined.PutBytes(0, row++, RowsOf(cell).PaddedRow(y));
  }
  return joined;
}

Raster Join(const Cells& cells) {
  return cells.size() > 1 && cells[0].X < cells[1].X ? JoinSideBySide(cells)
                                                     : JoinStacked(cells, false);
}

bool ShareOneRow(const Cells& cells) {
  return cells.size() > 1 && cells[0].Y == cells[1].Y;
}

void DownloadStoredCellsAsPcx(DriverPdev& pdev, const Cells& cells, int32_t number) {
  const Raster joined =
      ShareOneRow(cells) ? JoinSideBySide(cells) : JoinStacked(cells, pdev.Param("TopDown"_param));
  BitRows rows = joined.Rows();
  if (pdev.Param("ConstPar2"_param)) rows.Width = 8 * rows.Stride;
  const std::string pcx = EncodePcxFor(pdev, rows);
  const size_t memory = StoresPicturesAsRuns(pdev)
                            ? StoredRunSize(rows)
                            : kStoredPictureOverhead + pcx.size() - kPcxHeaderSize;
  if (!ReservePrinterMemory(pdev, int64_t(memory))) return;
  SetGraphicName(pdev, number);
  pdev.SetParams({{"width"_param, rows.RowBytes()}, {"height"_param, rows.Height}});
  SendModelEscape(pdev, "DlGrStart"_slot);
  WriteGraphicBytes(pdev, pcx);
  SendModelEscape(pdev, "DlGrEnd"_slot);
}

// Downloads `length` bytes of each row from `first` on. Outside the row, the bytes are 0.
void DownloadColumns(DriverPdev& pdev, const BitRows& rows, int first, int length, int32_t number) {
  SetGraphicName(pdev, number);
  pdev.SetParams({{"Size"_param, rows.Height * length},
                  {"width"_param, 8 * length},
                  {"height"_param, rows.Height},
                  {"CharNum"_param, ElementNumber(pdev)}});
  SendModelEscape(pdev, "DlGrStart"_slot);
  for (int y = 0; y < rows.Height; ++y) {
    Raster line(8 * length, 1, length, 0x00);
    line.PutBytes(-first, 0, rows.PaddedRow(y));
    pdev.SetParam("CharNum"_param, y);
    pdev.SetPageData(AsText(line.Row(0)));
    SendModelEscape(pdev, "DlGrLine"_slot);
  }
  SendModelEscape(pdev, "DlGrEnd"_slot);
}

// Downloads the cells line by line. A graphic that is too wide for one command is split at
// multiples of 1024 dots of the page.
void DownloadStoredCellsByLines(DriverPdev& pdev, const Cells& cells) {
  constexpr int kPieceBytes = 128, kPieceDots = 8 * kPieceBytes, kNumbersPerGraphic = 1000;
  if (std::ranges::all_of(cells,
                          [](const StoredCell& cell) { return AllBytesEqual(cell.Rows, 0); }))
    return;
  const int32_t number = GetGraphicNumber(pdev);
  if (number < 0) return;
  const Raster joined = Join(cells);
  const BitRows rows = joined.Rows();
  const int x = cells[0].X;
  const int margin = rows.Stride > kPieceBytes ? std::max(x, 0) % kPieceDots : 0;
  const int pieces = rows.Stride > kPieceBytes ? (rows.Width + margin) / kPieceDots + 1 : 1;
  for (int piece = 0; piece < pieces; ++piece) {
    const int first = piece * kPieceBytes - BytesFor(margin);
    const int length =
        piece + 1 < pieces ? kPieceBytes : std::min(rows.Stride - first, kPieceBytes);
    if (length <= 0) break;
    const int32_t pieceNumber = number * kNumbersPerGraphic + piece;
    if (pdev.ElementFirst) DownloadColumns(pdev, rows, first, length, pieceNumber);
    RecallGraphicCell(pdev, x - margin + piece * kPieceDots, cells[0].Y, length, rows.Height,
                      pieceNumber);
  }
}

// Announces the graphic to a page that is laid out as text.
void Announce(DriverPdev& pdev, const StoredCell& cell, int32_t index) {
  ResetObjectParams(pdev);
  SetGraphicArea(pdev, cell.X, cell.Y, cell.Width, cell.Height);
  pdev.SetParams({{"Size"_param, int32_t(cell.Rows.size())}, {"ID"_param, index}});
  EmitElementEscape(pdev, "GrStart"_slot, kGraphicElement);
}

}  // namespace

void StoreCellForPageEnd(DriverPdev& pdev, const GraphicCell& cell) {
  const GraphicFormat format = GraphicFormatOf(pdev);
  if (Store(pdev, cell) && format == GraphicFormat::FedPackBits)
    Announce(pdev, pdev.StoredCells.back(), int32_t(pdev.StoredCells.size()) - 1);
  if (format == GraphicFormat::EscapedRuns && IsLastBand(pdev))
    DownloadStoredCellsByLines(pdev, std::exchange(pdev.StoredCells, {}));
}

void StoreCellForDownload(DriverPdev& pdev, const GraphicCell& cell) {
  const uint8_t blank = BlankByte(pdev);
  if (!pdev.StoredCells.empty() || !IsBlank(cell.Rows, blank)) Store(pdev, cell);
  if (pdev.StoredCells.empty() || !IsLastBand(pdev)) return;

  Cells cells = std::exchange(pdev.StoredCells, {});
  const bool beginsWithLastCell = pdev.Param("TopDown"_param) && !ShareOneRow(cells);
  const Point corner = beginsWithLastCell ? Point{cell.X, cell.Y} : Point{cells[0].X, cells[0].Y};
  const int32_t number = GetGraphicNumber(pdev);
  if (number < 0) return;
  if (pdev.ElementFirst) {
    while (cells.size() > 1 && IsBlank(RowsOf(cells.back()), blank)) cells.pop_back();
    DownloadStoredCellsAsPcx(pdev, cells, number);
  }
  RecallGraphicCell(pdev, std::max(corner.X, 0), std::max(corner.Y, 0), cells[0].Width,
                    cells[0].Height, number);
}

void SendStoredRows(DriverPdev& pdev, int firstRow, int rowCount) {
  const GraphicFormat format = GraphicFormatOf(pdev);
  const Cells& cells = pdev.StoredCells;
  firstRow = std::clamp(firstRow, -kFarthestPosition, kFarthestPosition);
  rowCount = std::clamp(rowCount, -kFarthestPosition, kFarthestPosition);
  if (format != GraphicFormat::FedPackBits)
    WriteEscapeBytes(pdev,
                     EncodeRasterGraphic(format, {}, 0, firstRow + pdev.Param("ConstPar3"_param)));
  else if (cells.empty())
    WriteEscapeBytes(pdev, EncodeFedRows({}, 0, 0, firstRow, rowCount));
  else
    WriteEscapeBytes(pdev,
                     EncodeFedRows(Join(cells).Rows(), cells[0].X, cells[0].Y, firstRow, rowCount));
}

}  // namespace thermdrv
