// Manages the numbers under which the printer stores graphics. PageGraphics has an entry for each
// element that has such a number.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "driver/render/state/page_graphics.h"

namespace thermdrv {

struct DriverPdev;

// Counts another graphic, and returns its number.
int32_t NextGraphicNumber(DriverPdev& pdev);

// The current element's entry in PageGraphics, or null.
PageGraphic* FindPageGraphic(DriverPdev& pdev);

// Returns the entry of the current element in PageGraphics, which is added if it is missing. An
// existing entry gets a new number, unless the model reuses numbers.
PageGraphic& RegisterPageGraphic(DriverPdev& pdev);

// Makes `key` the current element and returns its entry, which is added when it is missing.
PageGraphic& FindPageGraphicByKey(DriverPdev& pdev, int32_t key);

// Records number, area and name under which the printer now stores the current element.
void StorePageGraphicName(DriverPdev& pdev, int32_t number, const Rect& area,
                          std::optional<std::string_view> name);

// Tells the printer to delete the graphics 0 to count - 1, if the model requires that.
void DeleteDownloadedGraphics(DriverPdev& pdev, int32_t count);

}  // namespace thermdrv
