// Tracks what the printer has stored for the current page: downloaded graphics and, if the printer
// keeps the last label and only receives changes, all elements.
#pragma once

#include <compare>
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "driver/render/state/rect.h"

namespace thermdrv {

// Identifies a label program's object, or a piece of it.
struct PageGraphicKey {
  int32_t ObjectId = 0;
  int32_t FontIndex = 0;
  int32_t Repeat = 0;

  auto operator<=>(const PageGraphicKey&) const = default;
};

struct PageGraphic {
  int32_t Number = 0;  // the number under which the printer stores it
  Rect Area;
  std::optional<std::string> Name;  // the element's data, if known and short
};

using PageGraphicTable = std::map<PageGraphicKey, PageGraphic>;

// A piece of a picture that waits for the end of the page.
struct StoredCell {
  int32_t X = 0;
  int32_t Y = 0;
  int32_t Width = 0;
  int32_t Height = 0;
  int32_t Stride = 0;
  std::vector<uint8_t> Rows;
};

}  // namespace thermdrv
