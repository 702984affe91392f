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
  int32_t XThick = 0;  // of the top and bottom edges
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
  int32_t Flag = 0;  // not 0: clears the area
};

// Each takes a rectangle of the page. False when the page takes no element now or not there; a
// template that fails does not count as that.
bool AddPageElement(DriverPdev& pdev, const Rect& onPage, const LineShape& line);
bool AddPageElement(DriverPdev& pdev, const Rect& onPage, const BoxShape& box);
bool AddPageElement(DriverPdev& pdev, const Rect& onPage, const EllipseShape& ellipse);
bool AddPageElement(DriverPdev& pdev, const Rect& onPage, const InverseShape& inverse);

// What they all begin with: the rectangle in the printer's coordinates, or nothing for a refusal.
std::optional<Rect> BeginPageElement(DriverPdev& pdev, const Rect& onPage);

// Printers that keep their label are sent only what has changed. For them this clears the place of
// a changed element and numbers it, and returns false for one that is unchanged. An element without
// data always counts as changed.
bool ElementNeedsOutput(DriverPdev& pdev, const Rect& rect, std::optional<std::string_view> data,
                        int32_t sequenceNumber);

}  // namespace thermdrv
