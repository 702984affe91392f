#include "driver/render/graphics/downloads.h"

#include <optional>

#include "base/one_of.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/context/job_output.h"
#include "driver/render/elements/graphic_numbers.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/graphics/formats/grouped_rows.h"
#include "driver/render/graphics/formats/output.h"
#include "driver/render/graphics/formats/packed_pictures.h"
#include "driver/render/graphics/formats/raster.h"
#include "driver/render/graphics/formats/raster_graphic.h"
#include "driver/render/graphics/formats/reserved_sequences.h"
#include "driver/render/graphics/graphic_data.h"

namespace thermdrv {
namespace {

using enum GraphicFormat;

bool HasReachedGraphicLimit(DriverPdev& pdev) {
  const int32_t limit = pdev.Param("GrMaxCount"_param);
  return limit != 0 && pdev.GraphicCount >= limit;
}

// Encodes the whole page with a line for each of its columns.
std::string EncodeLineRaster(DriverPdev& pdev, const GraphicCell& cell) {
  constexpr int kLongestLine = 64;
  const int length = std::clamp(pdev.Param("ConstPar1"_param), 0, kLongestLine);
  const int first = std::max(cell.X, 0);
  const int lines = std::max(std::min(pdev.Param("PageWidth"_param), kFarthestPosition),
                             first + cell.Rows.Height);
  Raster page(8 * length, lines, length, 0x00);
  for (int y = 0; y < cell.Rows.Height; ++y) page.PutBytes(cell.Y / 8, first + y, cell.Rows.Row(y));
  return std::string(AsText({page.Rows().Data, size_t(length) * lines}));
}

// Encodes a cell in the model's graphic format. Returns nullopt when its rows are sent as separate
// commands or not at all.
std::optional<std::string> EncodeCell(DriverPdev& pdev, const GraphicCell& cell) {
  const GraphicFormat format = GraphicFormatOf(pdev);
  const int32_t native = pdev.Param("NativeGr"_param);
  if (format == Base64Bitmap) return EncodeBase64Bitmap(cell.Rows);
  if (format == LineRaster && pdev.GraphicCount < 2) return EncodeLineRaster(pdev, cell);
  if (!pdev.ElementFirst) return std::nullopt;
  if (format == BitRuns && native == 1) return EncodeBitRunGraphic(cell.Rows);
  if (format == ZippedBitmap && native == 1) return EncodeZippedBitmap(cell.Rows);
  if (format == CountedFills) return EncodeRasterGraphic(format, cell.Rows);
  if (format != Img || !native) return std::nullopt;
  std::string img = EncodeRasterGraphic(format, cell.Rows);
  if (EndsPicturesByWords(pdev)) AvoidReservedSequencesInImg(img);
  return img;
}

void SendDownloadLines(DriverPdev& pdev, const BitRows& rows) {
  // This printer would interpret the byte 0x1A as the end of a file, so the byte gets a changed
  // dot.
  const bool stopsAtEndOfFile = pdev.PrinterType() == 1050;
  std::string previous;
  for (int y = 0; y < rows.Height; ++y) {
    std::string row(AsText(rows.Row(y)));
    if (stopsAtEndOfFile) std::ranges::replace(row, '\x1A', '\x12');
    pdev.SetParams({{"Flag"_param, y > 0 && row == previous}, {"CharNum"_param, y}});
    pdev.SetPageData(row);
    SendModelEscape(pdev, "DlGrLine"_slot);
    previous = std::move(row);
  }
}

void BeginDownload(DriverPdev& pdev, const BitRows& rows, int32_t number, int32_t size) {
  ResetObjectParams(pdev);
  SetGraphicName(pdev, number);
  pdev.SetParams(
      {{"Size"_param, size}, {"width"_param, rows.Width}, {"height"_param, rows.Height}});
}

}  // namespace

int32_t GetGraphicNumber(DriverPdev& pdev) {
  if (pdev.ElementFirst) {
    RegisterPageGraphic(pdev);
    if (HasReachedGraphicLimit(pdev)) return pdev.FreeMem = -1;
  }
  if (const PageGraphic* const entry = FindPageGraphic(pdev); entry && entry->Number >= 0)
    return entry->Number;
  pdev.ElementFirst = 1;
  return RegisterPageGraphic(pdev).Number;
}

bool ReservePrinterMemory(DriverPdev& pdev, int64_t bytes) {
  const bool fits = bytes < pdev.FreeMem;
  pdev.FreeMem = fits ? int32_t(pdev.FreeMem - bytes) : -1;
  return fits;
}

void DownloadGraphicCell(DriverPdev& pdev, const GraphicCell& cell) {
  const BitRows& rows = cell.Rows;
  const int32_t number = GetGraphicNumber(pdev);
  if (number < 0) return;
  const std::optional<std::string> coded = EncodeCell(pdev, cell);
  if (pdev.ElementFirst) {
    const int rowBytes = GraphicFormatOf(pdev) == CountedFills ? rows.Stride : rows.RowBytes();
    BeginDownload(
        pdev, rows, number,
        coded && EndsPicturesByWords(pdev) ? int32_t(coded->size()) : rowBytes * rows.Height);
    pdev.SetParam("CharNum"_param, ElementNumber(pdev));
    SendModelEscape(pdev, "DlGrStart"_slot);
  }
  if (coded)
    WriteEscapeBytes(pdev, *coded);
  else if (pdev.ElementFirst)
    SendDownloadLines(pdev, rows);
  if (pdev.ElementFirst) SendModelEscape(pdev, "DlGrEnd"_slot);
  RecallGraphicCell(pdev, cell.X, cell.Y, rows.Width, rows.Height, number);
}

void DownloadPcxCell(DriverPdev& pdev, const GraphicCell& cell) {
  constexpr int32_t kPlentyOfMemory = 9999999;
  const int32_t number = GetGraphicNumber(pdev);
  if (number < 0) return;
  const bool forgetsGraphics = pdev.PrinterType() == 990 && pdev.Param("ConstPar2"_param);
  if (pdev.ElementFirst || forgetsGraphics) {
    const PcxGraphic graphic = EncodePcxGraphic(pdev, cell.Rows);
    if (pdev.FreeMem == 0 && base::IsOneOf(pdev.PrinterType(), 860, 1030))
      pdev.FreeMem = kPlentyOfMemory;
    if (HasReachedGraphicLimit(pdev)) pdev.FreeMem = -1;
    if (ReservePrinterMemory(pdev, graphic.Size)) {
      BeginDownload(pdev, cell.Rows, number, graphic.Size);
      pdev.SetParams({{"x"_param, cell.X}, {"y"_param, cell.Y}});
      SendModelEscape(pdev, "DlGrStart"_slot);
      WriteGraphicBytes(pdev, graphic.Bytes);
      SendModelEscape(pdev, "DlGrEnd"_slot);
    }
  }
  RecallGraphicCell(pdev, cell.X, cell.Y, cell.Rows.Width, cell.Rows.Height, number);
}

void RecallGraphicCell(DriverPdev& pdev, int x, int y, int width, int height, int32_t number) {
  if (x < 0 || y < 0) return;
  ResetObjectParams(pdev);
  SetGraphicName(pdev, number);
  SetGraphicArea(pdev, x, y, width, height);
  SetPlaneAndSide(pdev);
  pdev.SetParams({{"Rot"_param, 0}, {"xExp"_param, 1}, {"yExp"_param, 1}, {"Flag"_param, 0}});
  const bool isFixed = pdev.PageState == PageStage::FixedRaster;
  EmitElementEscape(pdev, "DlGrRecall"_slot, kGraphicElement | (isFixed ? kOverlayElement : 0));
}

}  // namespace thermdrv
