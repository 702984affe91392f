// The numbers under which the printer stores graphics. Each belongs to the current element.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "driver/render/state/page_graphics.h"

namespace thermdrv {

struct DriverPdev;

// Counts a graphic and gives its number.
int32_t NextGraphicNumber(DriverPdev& pdev);

// The current element's entry, or null.
PageGraphic* FindPageGraphic(DriverPdev& pdev);

// The same, added when it is missing. It gets a new number unless the model keeps numbers.
PageGraphic& RegisterPageGraphic(DriverPdev& pdev);

// Makes the key the current element and gives its entry, added when it is missing.
PageGraphic& FindPageGraphicByKey(DriverPdev& pdev, int32_t key);

// Remembers what the printer now holds of the current element.
void StorePageGraphicName(DriverPdev& pdev, int32_t number, const Rect& area,
                          std::optional<std::string_view> name);

// Tells the printer to delete the graphics 0 to count - 1, when the model asks for that.
void DeleteDownloadedGraphics(DriverPdev& pdev, int32_t count);

}  // namespace thermdrv
