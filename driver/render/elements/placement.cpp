#include "driver/render/elements/placement.h"

#include <algorithm>

#include "driver/modeldb/paper/box_units.h"
#include "driver/render/context/job_kinds.h"

namespace thermdrv {
namespace {

Rect Turned(const Rect& r, int32_t rotation, int32_t width, int32_t height) {
  switch (rotation % 4) {
    case 1:
      return {r.Top, width - r.Right, r.Bottom, width - r.Left};
    case 2:
      return {width - r.Right, height - r.Bottom, width - r.Left, height - r.Top};
    case 3:
      return {height - r.Bottom, r.Left, height - r.Top, r.Right};
    default:
      return r;
  }
}

// Moves the rectangle for media that is narrower than the print head. Such media is below the
// centre or the far end of the head.
void MoveToMedia(DriverPdev& pdev, Rect& rect, int32_t mediaWidth) {
  const int32_t divisor = pdev.Param("PageOffset"_param);
  if (divisor == 0) return;
  const int64_t spare = int64_t{pdev.Param("MaxWidth"_param)} - mediaWidth;
  const auto shift = static_cast<int32_t>(spare / divisor);
  rect.Left += shift;
  rect.Right += shift;
}

// Moves a rectangle back under the print head, for printers that refuse elements beyond it.
void KeepUnderHead(DriverPdev& pdev, Rect& rect) {
  const int32_t limit = pdev.Param("ConstPar1"_param);
  if (pdev.PrinterType() != 510 || rect.Right <= limit) return;
  rect.Left = std::max(0, limit - rect.Width());
  rect.Right = limit;
}

// Rounds an edge down to the grid, and then to a whole box. Returns the distance by which it has
// moved.
int32_t AlignEdge(DriverPdev& pdev, int32_t& edge, int32_t grid, bool horizontal) {
  int32_t remainder = edge % grid;
  edge -= remainder;
  if (pdev.Param(horizontal ? "HBoxRes"_param : "VBoxRes"_param) != 0) {
    const BoxPosition position = DotsToBox(pdev, edge, horizontal);
    edge = BoxToDots(pdev, position.Boxes, horizontal);
    remainder += position.Dots;
  }
  return remainder;
}

int32_t WholeCells(int32_t length, int32_t grid) {
  return std::max((length + grid - 1) / grid, 1) * grid;
}

}  // namespace

Rect PageRect(DriverPdev& pdev) {
  return {0, 0, pdev.Param("PageWidth"_param), pdev.Param("PageHeight"_param)};
}

int32_t ExtraQuarterTurn(DriverPdev& pdev) {
  return pdev.PrinterType() == 1140 && pdev.Param("Switch1"_param) != 1;
}

bool AllowsNegativePositions(const DriverPdev& pdev) {
  return pdev.Family() == 510 && IsPrivateMode(pdev);
}

Rect MapRectToDevice(DriverPdev& pdev, const Rect& onPage, Overhang overhang) {
  const Rect page = PageRect(pdev);
  const int32_t rotation = GetPageRotation(pdev);
  Rect rect =
      Turned(onPage.Normalized(), rotation + ExtraQuarterTurn(pdev), page.Right, page.Bottom);
  if (overhang == Overhang::Cut && !AllowsNegativePositions(pdev)) {
    rect.Left = std::max(rect.Left, 0);
    rect.Top = std::max(rect.Top, 0);
  }
  const bool upright = rotation % 2 == 0;
  MoveToMedia(pdev, rect, upright ? page.Right : page.Bottom);
  KeepUnderHead(pdev, rect);
  if (pdev.Param("TopDown"_param)) {
    const int32_t length = upright ? page.Bottom : page.Right;
    rect = {rect.Left, length - rect.Bottom, rect.Right, length - rect.Top};
  }
  return rect;
}

Point GetAnchorPoint(const Rect& rect, Point offset, int32_t rotation, bool topDown) {
  const Rect r = rect.Normalized();
  // With the vertical axis flipped, a rotation to the left becomes one to the right.
  switch ((topDown ? -rotation : rotation) & 3) {
    case 1:
      return {r.Left + offset.Y, r.Bottom - offset.X};
    case 2:
      return {r.Right - offset.X, r.Bottom - offset.Y};
    case 3:
      return {r.Right - offset.Y, r.Top + offset.X};
    default:
      return {r.Left + offset.X, r.Top + offset.Y};
  }
}

AlignedRect AlignGraphicRect(DriverPdev& pdev, const Rect& rect, int32_t gridX, int32_t gridY) {
  Rect area = rect;
  const Point offset = {AlignEdge(pdev, area.Left, gridX, true),
                        AlignEdge(pdev, area.Top, gridY, false)};
  return {
      Rect::At(area.TopLeft(), WholeCells(area.Width(), gridX), WholeCells(area.Height(), gridY)),
      offset};
}

}  // namespace thermdrv
