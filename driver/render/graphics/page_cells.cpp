#include "driver/render/graphics/page_cells.h"

#include <optional>

#include "base/one_of.h"
#include "driver/modeldb/loading/load_model.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/context/job_output.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/graphics/downloads.h"
#include "driver/render/graphics/formats/bit_tree.h"
#include "driver/render/graphics/formats/grouped_rows.h"
#include "driver/render/graphics/formats/lz.h"
#include "driver/render/graphics/formats/output.h"
#include "driver/render/graphics/formats/packed_pictures.h"
#include "driver/render/graphics/formats/raster_graphic.h"

namespace thermdrv {
namespace {

using enum GraphicFormat;

void BeginElement(DriverPdev& pdev) {
  const bool countsGraphics = pdev.Family() != 246;
  if (countsGraphics) CountElement(pdev);
  ResetObjectParams(pdev);
  SetPlaneAndSide(pdev);
  pdev.SetParam("CharNum"_param, ElementNumber(pdev) - 1);
}

bool BelongsToOtherPass(const DriverPdev& pdev) {
  return ComposesEachPassAnew(pdev) && pdev.Side != pdev.CurrentPass;
}

// Encodes a cell in the model's graphic format. Returns nullopt when its rows are sent as separate
// commands.
std::optional<std::string> EncodeCell(DriverPdev& pdev, const GraphicCell& cell) {
  const BitRows& rows = cell.Rows;
  switch (const GraphicFormat format = GraphicFormatOf(pdev)) {
    case RowRepeat:
      return EncodeRowRepeatGraphic(rows);
    case MarkedRuns:
    case LengthFills:
      if (pdev.Param("ImmediatePrint"_param) != 2) return std::nullopt;
      [[fallthrough]];
    case MirroredRuns:
    case FramedRuns:
    case EscapedRuns:
    case LetterRuns:
    case ReversedRuns:
    case PclRuns:
      return EncodeRasterGraphic(format, rows, cell.X, cell.Y + pdev.Param("ConstPar3"_param));
    case DeflatedText:
      return EncodeDeflatedText(rows);
    case BitTree:
      if (pdev.Param("NativeGr"_param) != 1) return std::nullopt;
      return EncodeBitTreeRows(rows);
    case Lz:
      return PackLzData({rows.Data, size_t(rows.Stride) * rows.Height});
    default:
      return std::nullopt;
  }
}

// Sends blank lines above a picture. Some printers have no command for the start of a picture.
void SendBlankLinesAbove(DriverPdev& pdev, const GraphicCell& cell, int slot) {
  for (int y = 0; y < cell.Y && GraphicFormatOf(pdev) == LinesFromTop; ++y) {
    pdev.SetParam("y"_param, y);
    SendGraphicLine(pdev, slot, cell.X, 0, {});
  }
  const bool skipsByEmptyLines = pdev.PrinterType() == 402;
  std::string lines;
  for (int y = 0; y < cell.Y && skipsByEmptyLines; ++y) Put(lines, 0x1B, 'G', '0', '1', 0x00);
  WriteEscapeBytes(pdev, lines);
}

void SendLines(DriverPdev& pdev, const GraphicCell& cell) {
  const int slot = SelectGraphicLineSlot(pdev);
  const std::string_view command = GetEscapeTemplate(pdev.Model.get(), slot);
  const bool endsWithLineFeed = command == "{Data}\\n";
  const bool isBare = endsWithLineFeed || command == "{Data}";
  const bool upward = GraphicFormatOf(pdev) == LinesUpward;
  SendBlankLinesAbove(pdev, cell, slot);
  std::string bare;
  for (int i = 0; i < cell.Rows.Height; ++i) {
    const int y = upward ? cell.Rows.Height - 1 - i : i;
    if (isBare) {
      bare.append(AsText(cell.Rows.Row(y))).append(endsWithLineFeed, '\n');
    } else {
      pdev.SetParam("y"_param, y);
      SendGraphicLine(pdev, slot, cell.X, cell.Rows.Width, cell.Rows.Row(y));
    }
  }
  WriteEscapeBytes(pdev, bare);
}

// Extends the picture to whole blocks of 8 x 8 dots, which this printer expects.
void PadToBlocks(DriverPdev& pdev, int64_t width, int64_t height) {
  if (pdev.PrinterType() != 801) return;
  const int64_t missing = (height + 7) / 8 * (width / 8) * 8 - (width * height + 7) / 8;
  WriteEscapeBytes(pdev, std::string(std::max<int64_t>(missing, 0), '\0'));
}

void WritePcxAsQueuedDownload(DriverPdev& pdev, std::string_view pcx) {
  pdev.Writer.StartBuffering();
  SendModelEscape(pdev, "DlGrStart"_slot);
  WriteGraphicBytes(pdev, pcx);
  SendModelEscape(pdev, "DlGrEnd"_slot);
  pdev.ElementQueue.push_back({kGraphicElement, 1, pdev.Writer.TakeBuffer()});
}

}  // namespace

void SendGraphicLine(DriverPdev& pdev, int slot, int x, int width, Bytes row) {
  pdev.SetParams({{"x"_param, x}, {"width"_param, width}});
  pdev.SetPageData(AsText(row));
  SendModelEscape(pdev, slot);
}

void EmitPageGraphicCell(DriverPdev& pdev, const GraphicCell& cell) {
  const BitRows& rows = cell.Rows;
  const GraphicFormat format = GraphicFormatOf(pdev);
  const bool numbersPageGraphics = pdev.Family() == 515;
  const int32_t number = numbersPageGraphics ? GetGraphicNumber(pdev) : 0;
  const int y = pdev.Param("TopDown"_param) ? cell.Y - rows.Height : cell.Y;
  const int32_t plainSize = rows.RowBytes() * rows.Height;
  const std::optional<std::string> coded = EncodeCell(pdev, cell);
  const bool tellsCodedSize =
      coded && base::IsOneOf(format, RowRepeat, FramedRuns, ReversedRuns, BitTree, Lz);

  BeginElement(pdev);
  SetGraphicArea(pdev, cell.X, y, format == FramedRuns ? 8 * rows.RowBytes() : rows.Width,
                 rows.Height);
  pdev.SetParams(
      {{"Size"_param, tellsCodedSize ? int32_t(coded->size()) : plainSize}, {"ID"_param, number}});
  if (!BelongsToOtherPass(pdev)) SendModelEscape(pdev, "GrStart"_slot);

  ResetObjectParams(pdev);
  pdev.SetParams({{"ID"_param, number}, {"CharNum"_param, ElementNumber(pdev) - 1}});
  if (coded && format == PclRuns)
    WriteGraphicBytes(pdev, *coded);
  else if (coded)
    WriteEscapeBytes(pdev, *coded);
  else if (!BelongsToOtherPass(pdev))
    SendLines(pdev, cell);

  ResetObjectParams(pdev);
  SetGraphicArea(pdev, cell.X, y, rows.Width, rows.Height);
  pdev.SetParam("Size"_param, plainSize);
  PadToBlocks(pdev, rows.Width, rows.Height);
  SendModelEscape(pdev, "GrEnd"_slot);
}

void EmitPcxPageCell(DriverPdev& pdev, const GraphicCell& cell, const PcxGraphic& graphic) {
  const BitRows& rows = cell.Rows;
  BeginElement(pdev);
  SetGraphicArea(pdev, cell.X, cell.Y, rows.Width, rows.Height);
  pdev.SetParam("Size"_param, graphic.Size);
  SendModelEscape(pdev, "GrStart"_slot);

  const bool takesDataInSecondPass = pdev.PrinterType() == 955;
  if (takesDataInSecondPass)
    WritePcxAsQueuedDownload(pdev, graphic.Bytes);
  else
    WriteGraphicBytes(pdev, graphic.Bytes);

  ResetObjectParams(pdev);
  SetGraphicArea(pdev, cell.X, cell.Y, rows.Width, rows.Height);
  pdev.SetParam("Size"_param, int32_t(int64_t(rows.Width + 7) * rows.Height / 8));
  SendModelEscape(pdev, "GrEnd"_slot);
}

}  // namespace thermdrv
