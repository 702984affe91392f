#include "driver/render/graphics/graphic_object.h"

#include <utility>

#include "base/one_of.h"
#include "base/scope_guard.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/elements/graphic_numbers.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/elements/placement.h"
#include "driver/render/elements/shape_elements.h"
#include "driver/render/graphics/cell_cutting.h"
#include "driver/render/graphics/downloads.h"
#include "driver/render/graphics/formats/output.h"
#include "driver/render/graphics/graphic_data.h"
#include "driver/render/graphics/prepared_raster.h"

namespace thermdrv {
namespace {

bool TakesGraphics(const DriverPdev& pdev) {
  return pdev.PrinterType() != 1210 || IsPrivateMode(pdev);
}

// Clears the place of the graphic's last version, if the printer keeps its label's image.
void ClearEarlierGraphic(DriverPdev& pdev, const Rect& area) {
  const PageStage stage = std::exchange(pdev.PageState, PageStage::FixedElements);
  const base::ScopeGuard restore([&] { pdev.PageState = stage; });
  ElementNeedsOutput(pdev, area, std::nullopt, ElementNumber(pdev));
}

// Whether to send a picture whole and not just its parts with ink. The user chooses with DualBuffer
// who gets the parts: 0 label programs only, 1 all programs, 2 none.
bool WantsOnePicture(DriverPdev& pdev) {
  const int32_t optimization = pdev.Param("DualBuffer"_param);
  return pdev.PrinterType() == 850 &&
         (optimization == 2 || (optimization == 0 && !IsPrivateMode(pdev)) ||
          pdev.Param("Switch13"_param));
}

CuttingMode ChooseCuttingMode(DriverPdev& pdev) {
  const GraphicFormat format = GraphicFormatOf(pdev);
  if (base::IsOneOf(pdev.Family(), 217, 223) && IsLabelProgramMode1Or4(pdev))
    return CuttingMode::TrimmedIfPlaced;
  if (format == GraphicFormat::EscapedRuns && pdev.Param("DrawMode"_param) == 0)
    return CuttingMode::Trimmed;
  if (WantsOnePicture(pdev) ||
      (format == GraphicFormat::MarkedRuns && pdev.Param("ImmediatePrint"_param) == 2))
    return CuttingMode::TrimmedIfPlaced;
  return IsSwitchedToPcx(pdev) ? CuttingMode::Whole : CuttingMode(pdev.Param("Optimize"_param));
}

}  // namespace

void EmitGraphicObject(DriverPdev& pdev, int x, int y, const BitRows& picture) {
  if (!TakesGraphics(pdev)) return;
  const std::optional<PreparedRaster> prepared = PrepareGraphicRaster(pdev, x, y, picture);
  if (!prepared) return;
  ClearEarlierGraphic(pdev, MapRectToDevice(pdev, Rect::At({x, y}, picture.Width, picture.Height)));
  const GraphicCell cell = prepared->Cell();
  EmitCells(pdev, IsSwitchedToPcx(pdev) ? Trim(cell, 0xFF) : cell, ChooseCuttingMode(pdev));
}

void EmitPrinterFormatGraphic(DriverPdev& pdev, int x, int y, int width, int height, Bytes data) {
  if (!TakesGraphics(pdev)) return;
  const Rect area = MapRectToDevice(pdev, Rect::At({x, y}, width, height));
  ClearEarlierGraphic(pdev, area);
  const bool isNew =
      pdev.PageNum == 0 || pdev.ElementFirst || pdev.PageState == PageStage::FixedRaster;
  if (isNew) RegisterPageGraphic(pdev);
  const int32_t number = GetGraphicNumber(pdev);
  if (number < 0) return;
  if (isNew) {
    const auto nameGraphic = [&] {
      ResetObjectParams(pdev);
      SetPlaneAndSide(pdev);
      SetGraphicName(pdev, number);
    };
    nameGraphic();
    SetGraphicArea(pdev, area.Left, area.Top, width, height);
    pdev.SetParam("Size"_param, int32_t(data.size()));
    SendModelEscape(pdev, "DlGrStart"_slot);
    WriteGraphicBytes(pdev, AsText(data));
    nameGraphic();
    SendModelEscape(pdev, "DlGrEnd"_slot);
  }
  RecallGraphicCell(pdev, area.Left, area.Top, width, height, number);
}

}  // namespace thermdrv
