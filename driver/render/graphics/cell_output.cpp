#include "driver/render/graphics/cell_output.h"

#include <numeric>

#include "driver/modeldb/text/numbers.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/graphics/downloads.h"
#include "driver/render/graphics/formats/bit_tree.h"
#include "driver/render/graphics/formats/output.h"
#include "driver/render/graphics/formats/raster.h"
#include "driver/render/graphics/graphic_data.h"
#include "driver/render/graphics/page_cells.h"

namespace thermdrv {
namespace {

// The values of the parameter "Download", which the job can override.
enum class DownloadMode : int32_t {
  InPage = 0,
  InStoredPage = 1,
  PcxInPage = 2,
  Download = 3,
  PcxDownload = 4,
  InKeptLabel = 5,
  PcxWithoutOverlay = 6,
  SizedPcxInPage = 8,
};

Raster TransposeCellByBits(const BitRows& rows, uint8_t blank) {
  Raster copy = Transpose(rows, blank);
  for (int y = 0; y < rows.Width; ++y)
    for (uint8_t& byte : copy.Row(y)) byte = MirrorBits(byte);
  return copy;
}

// Transposes a cell. The rows are padded to 32 dots at their start.
Raster TransposeCellByBlocks(BitRows rows, uint8_t blank) {
  const int stride = std::max((rows.Height + 31) / 32, 1) * 4;
  Raster copy(rows.Height, (rows.Width + 15) / 16 * 16, stride, blank);
  rows.Width = rows.Width / 8 * 8;
  const Raster columns = Transpose(rows, blank);
  for (int y = 0; y < rows.Width; ++y)
    copy.PutBytes(stride - BytesFor(rows.Height), y, columns.Rows().Row(y));
  return copy;
}

// Sends strips of rows. These printers count rows from the bottom.
void EmitFramedRunStrips(DriverPdev& pdev, const GraphicCell& cell) {
  constexpr int kMostDots = 300000, kMostRows = 32000;
  const int height = cell.Rows.Height;
  const int rows = std::clamp(kMostDots / std::max(cell.Rows.Width, 1), 1, kMostRows);
  for (int top = 0; top < height; top += rows) {
    GraphicCell strip = cell.Strip(top, std::min(rows, height - top));
    strip.Y = cell.Y + height - top - strip.Rows.Height;
    EmitPageGraphicCell(pdev, strip);
  }
}

void EmitBitTreeStrips(DriverPdev& pdev, const GraphicCell& cell) {
  constexpr int kWidest = 8 * kLongestBitTreeRow;
  for (int left = 0; left < cell.Rows.Width; left += kWidest) {
    GraphicCell rest{cell.X + left, cell.Y, cell.Rows};
    rest.Rows.Data += left / 8;
    rest.Rows.Width = std::min(cell.Rows.Width - left, kWidest);
    while (rest.Rows.Height > 0) {
      const int rows = CountBitTreeRowsWithinLimit(rest.Rows, kPictureByteLimit);
      EmitPageGraphicCell(pdev, rest.Strip(0, rows));
      rest = rest.Strip(rows, rest.Rows.Height - rows);
    }
  }
}

void EmitInPage(DriverPdev& pdev, const GraphicCell& cell) {
  const GraphicFormat format = GraphicFormatOf(pdev);
  if (format == GraphicFormat::FramedRuns && pdev.PrinterType() != 510)
    EmitFramedRunStrips(pdev, cell);
  else if (format == GraphicFormat::BitTree && pdev.Param("NativeGr"_param))
    EmitBitTreeStrips(pdev, cell);
  else
    EmitPageGraphicCell(pdev, cell);
}

// Writes the size and the checksum of a picture, which a stored form must contain.
void WritePcxSizeHeader(DriverPdev& pdev, const PcxGraphic& graphic) {
  const Bytes bytes = AsBytes(graphic.Bytes);
  const auto checksum = uint16_t(-std::accumulate(bytes.begin(), bytes.end(), 0u));
  WriteGraphicBytes(
      pdev, FormatHexDigits(graphic.Size, 8) + "\r\n" + FormatHexDigits(checksum, 4) + "\r\n");
}

void EmitByDownloadMode(DriverPdev& pdev, const GraphicCell& cell) {
  using enum DownloadMode;
  const GraphicFormat format = GraphicFormatOf(pdev);
  const auto mode =
      IsSwitchedToPcx(pdev) ? PcxWithoutOverlay : DownloadMode(pdev.Param("Download"_param));
  switch (mode) {
    case InPage:
    case InStoredPage:
    case InKeptLabel:
      return EmitInPage(pdev, cell);
    case PcxInPage:
    case PcxWithoutOverlay:
    case SizedPcxInPage: {
      const PcxGraphic graphic = EncodePcxGraphic(pdev, cell.Rows);
      if (mode == SizedPcxInPage && IsLabelProgramMode1Or4(pdev)) WritePcxSizeHeader(pdev, graphic);
      return EmitPcxPageCell(pdev, cell, graphic);
    }
    case Download:
      return DownloadGraphicCell(pdev, cell);
    case PcxDownload: {
      const bool prefersOwnFormat =
          pdev.Param("NativeGr"_param) &&
          (format == GraphicFormat::BitRuns || format == GraphicFormat::Img);
      return prefersOwnFormat ? DownloadGraphicCell(pdev, cell) : DownloadPcxCell(pdev, cell);
    }
  }
}

bool SendsBlankCells(DriverPdev& pdev) {
  return pdev.Param("SendEmptyElements"_param) &&
         !(pdev.PrinterType() == 850 && pdev.Param("Switch13"_param));
}

}  // namespace

void EmitGraphicCell(DriverPdev& pdev, const GraphicCell& cell) {
  const uint8_t blank = BlankByte(pdev);
  if (!SendsBlankCells(pdev) && IsBlank(cell.Rows, blank)) return;
  if (pdev.Param("HWRotGR"_param) != 1) return EmitByDownloadMode(pdev, cell);
  const Raster turned = GraphicFormatOf(pdev) == GraphicFormat::LinesLowBitFirst
                            ? TransposeCellByBits(cell.Rows, blank)
                            : TransposeCellByBlocks(cell.Rows, blank);
  EmitByDownloadMode(pdev, {cell.X, cell.Y, turned.Rows()});
}

}  // namespace thermdrv
