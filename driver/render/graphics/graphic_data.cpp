#include "driver/render/graphics/graphic_data.h"

#include "base/one_of.h"
#include "driver/modeldb/loading/load_model.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/context/job_output.h"
#include "driver/render/graphics/formats/pcx.h"
#include "driver/render/graphics/formats/reserved_sequences.h"
#include "driver/render/graphics/graphic_cell.h"

namespace thermdrv {

void WriteGraphicBytes(DriverPdev& pdev, std::string_view bytes) {
  std::string text;
  if (IsLabelProgramMode2(pdev)) {
    for (const uint8_t byte : bytes) text += FormatHexDigits(byte, 2);
    bytes = text;
  }
  WriteEscapeBytes(pdev, bytes);
}

std::string EncodePcxFor(DriverPdev& pdev, const BitRows& picture, bool bottomUp) {
  constexpr int kDotsPerMillimeter = 12;
  const bool refusesWiderThanLabel = pdev.PrinterType() == 1170;
  const int width = refusesWiderThanLabel
                        ? std::min(picture.Width, pdev.Org.PrintableWidth / 10 * kDotsPerMillimeter)
                        : picture.Width;
  std::string pcx = EncodePcx(picture, width, bottomUp);
  if (EndsPicturesByWords(pdev)) AvoidReservedSequencesInPcx(pcx);
  return pcx;
}

PcxGraphic EncodePcxGraphic(DriverPdev& pdev, const BitRows& picture) {
  const bool needsAllRows = base::IsOneOf(pdev.PrinterType(), 500, 510, 1030);
  const bool readsBottomUp = pdev.PrinterType() == 1070;
  const int height = needsAllRows ? picture.Height : CountRowsToLastInk(picture, BlankByte(pdev));
  if (height == 0 && !pdev.Param("SendEmptyElements"_param)) return {};

  BitRows rows = picture.Strip(0, std::max(height, 1));
  const std::vector<uint8_t> blankRow(picture.Stride, BlankByte(pdev));
  if (height == 0) rows.Data = blankRow.data();
  PcxGraphic graphic{EncodePcxFor(pdev, rows, readsBottomUp)};
  graphic.Size = int32_t(StoresPicturesAsRuns(pdev) ? StoredRunSize(rows) : graphic.Bytes.size());
  return graphic;
}

int SelectGraphicLineSlot(DriverPdev& pdev) {
  const bool isSwitchedToText =
      base::IsOneOf(pdev.Family(), 200, 205, 206, 217, 223, 517) && pdev.Param("Switch5"_param);
  const bool exports = (IsLabelProgramMode2(pdev) || isSwitchedToText) &&
                       !GetEscapeTemplate(pdev.Model.get(), "GrLineExport"_slot).empty();
  return exports ? "GrLineExport"_slot : "GrLine"_slot;
}

}  // namespace thermdrv
