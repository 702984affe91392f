// Lines, boxes, ellipses and inverse areas that the printer draws by itself.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "driver/modeldb/devmode/device_params.h"
#include "driver/render/state/rect.h"

namespace thermdrv {

struct DriverPdev;

struct LineShape {
  int32_t LineStyle = kParamNotSet;
};

struct BoxShape {
  int32_t XThick = 0;  // thickness of the top and bottom edges
  int32_t YThick = 0;
  int32_t LineStyle = 0;
  int32_t FillStyle = 0;
  int32_t Rounded = 0;
};

struct EllipseShape {
  int32_t Thickness = 0;
  int32_t LineStyle = 0;
  int32_t FillStyle = 0;
};

struct InverseShape {
  int32_t Flag = 0;  // 0: inverts the area; else clears it
};

// Adds a line to the page; `onPage` is in page coordinates. The functions for the four shapes
// return false when the page accepts no element in its current stage or at that position, but not
// when a template fails.
bool AddPageElement(DriverPdev& pdev, const Rect& onPage, const LineShape& line);
bool AddPageElement(DriverPdev& pdev, const Rect& onPage, const BoxShape& box);
bool AddPageElement(DriverPdev& pdev, const Rect& onPage, const EllipseShape& ellipse);
bool AddPageElement(DriverPdev& pdev, const Rect& onPage, const InverseShape& inverse);

// Converts an element's rectangle to the printer's coordinates; nullopt when the page does not
// accept an element now or there.
std::optional<Rect> BeginPageElement(DriverPdev& pdev, const Rect& onPage);

// For printers that keep their label, only changed elements are sent. If such an element has
// changed, clears its old area, sets its number and returns true. Returns false for an unchanged
// element. An element without data always counts as changed. For other printers, always returns
// true.
bool ElementNeedsOutput(DriverPdev& pdev, const Rect& rect, std::optional<std::string_view> data,
                        int32_t sequenceNumber);

}  // namespace thermdrv
