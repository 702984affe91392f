#include "driver/render/elements/shape_elements.h"

#include <algorithm>

#include "driver/render/context/job_kinds.h"
#include "driver/render/elements/graphic_numbers.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/elements/placement.h"

namespace thermdrv {
namespace {

// Returns whether the printer executes a clear command at once. It then takes the stored rectangle
// of the area without conversion.
bool ClearsAtOnce(const DriverPdev& pdev) {
  return pdev.PrinterType() == 300 || pdev.PrinterType() == 1100;
}

bool Admit(DriverPdev& pdev, const Rect& rect) {
  if ((rect.Left < 0 || rect.Top < 0) && !AllowsNegativePositions(pdev)) return false;
  if (!AcceptsElements(pdev)) return false;
  pdev.LastTextKey = {};
  return true;
}

void SetShapeParams(DriverPdev& pdev, const Rect& rect) {
  ResetObjectParams(pdev);
  pdev.SetParams({{"x"_param, rect.Left},
                  {"y"_param, rect.Top},
                  {"width"_param, rect.Width()},
                  {"height"_param, rect.Height()},
                  {"Color"_param, pdev.ColorPlane},
                  {"Side"_param, pdev.Side}});
}

// Limits the thickness; a limit of 0 means no limit.
int32_t Limited(int32_t thickness, int32_t limit) {
  return limit != 0 ? std::min(thickness, limit) : thickness;
}

void AddBoxAsLines(DriverPdev& pdev, const Rect& r, int32_t xThick, int32_t yThick) {
  for (const Rect& edge : {Rect{r.Left, r.Top, r.Right, r.Top + xThick},
                           Rect{r.Left, r.Bottom - xThick, r.Right, r.Bottom},
                           Rect{r.Left, r.Top, r.Left + yThick, r.Bottom},
                           Rect{r.Right - yThick, r.Top, r.Right, r.Bottom}})
    AddPageElement(pdev, edge, LineShape{});
}

void EmitInverse(DriverPdev& pdev, const Rect& rect, int32_t flag) {
  SetShapeParams(pdev, rect);
  pdev.SetParam("Flag"_param, flag);
  if (flag != 0 && ClearsAtOnce(pdev))
    SendModelEscape(pdev, "Inverse"_slot);
  else
    EmitElementEscape(pdev, "Inverse"_slot, kInverseElement);
}

void ClearStoredArea(DriverPdev& pdev, const Rect& stored) {
  const Rect rect = ClearsAtOnce(pdev) ? stored : MapRectToDevice(pdev, stored);
  if (Admit(pdev, rect)) EmitInverse(pdev, rect, 1);
}

}  // namespace

std::optional<Rect> BeginPageElement(DriverPdev& pdev, const Rect& onPage) {
  const Rect rect = MapRectToDevice(pdev, onPage);
  return Admit(pdev, rect) ? std::optional(rect) : std::nullopt;
}

bool AddPageElement(DriverPdev& pdev, const Rect& onPage, const LineShape& line) {
  const auto rect = BeginPageElement(pdev, onPage);
  if (!rect) return false;
  SetShapeParams(pdev, *rect);
  pdev.SetParam("LineStyle"_param, line.LineStyle);
  const bool vertical = (onPage.Width() < onPage.Height()) != (GetPageRotation(pdev) % 2 != 0);
  EmitElementEscape(pdev, vertical ? "VertLine"_slot : "HorzLine"_slot,
                    ElementFlagsNow(pdev, kLineElement));
  return true;
}

bool AddPageElement(DriverPdev& pdev, const Rect& onPage, const BoxShape& box) {
  const auto rect = BeginPageElement(pdev, onPage);
  if (!rect) return false;
  int32_t xThick = Limited(box.XThick, pdev.Param("BoxMaxThickX"_param));
  int32_t yThick = Limited(box.YThick, pdev.Param("BoxMaxThickY"_param));
  if (GetPageRotation(pdev) % 2 != 0) std::swap(xThick, yThick);
  if (!pdev.Param("BoxEnabled"_param)) {
    AddBoxAsLines(pdev, onPage, xThick, yThick);
    return true;
  }
  SetShapeParams(pdev, *rect);
  pdev.SetParams({{"xThick"_param, xThick},
                  {"yThick"_param, yThick},
                  {"LineStyle"_param, box.LineStyle},
                  {"FillStyle"_param, box.FillStyle},
                  {"Rounded"_param, box.Rounded}});
  EmitElementEscape(pdev, "Rect"_slot, ElementFlagsNow(pdev, kBoxElement));
  return true;
}

bool AddPageElement(DriverPdev& pdev, const Rect& onPage, const EllipseShape& ellipse) {
  const auto rect = BeginPageElement(pdev, onPage);
  if (!rect) return false;
  SetShapeParams(pdev, *rect);
  pdev.SetParams({{"xThick"_param, Limited(ellipse.Thickness, pdev.Param("EllMaxThick"_param))},
                  {"LineStyle"_param, ellipse.LineStyle},
                  {"FillStyle"_param, ellipse.FillStyle}});
  EmitElementEscape(pdev, "Ellipse"_slot, ElementFlagsNow(pdev, kEllipseElement));
  return true;
}

bool AddPageElement(DriverPdev& pdev, const Rect& onPage, const InverseShape& inverse) {
  const auto rect = BeginPageElement(pdev, onPage);
  if (rect) EmitInverse(pdev, *rect, inverse.Flag);
  return rect.has_value();
}

bool ElementNeedsOutput(DriverPdev& pdev, const Rect& rect, std::optional<std::string_view> data,
                        int32_t sequenceNumber) {
  if (!UpdatesStoredLabel(pdev)) return true;
  bool changed = true;
  if (IsPrivateMode(pdev)) {
    if (const PageGraphic* const stored = FindPageGraphic(pdev)) {
      changed = !data || stored->Name != data || stored->Area.TopLeft() != rect.TopLeft();
      sequenceNumber = stored->Number;
      if (changed) ClearStoredArea(pdev, stored->Area);
    }
    StorePageGraphicName(pdev, sequenceNumber, rect, data);
  }
  pdev.SetParam("CharNum"_param, sequenceNumber);
  return changed;
}

}  // namespace thermdrv
