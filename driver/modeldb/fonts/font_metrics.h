// The device fonts as the graphics engine sees them: one face for each size of a font that comes in
// fixed sizes, one for a font that scales.
#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "driver/modeldb/model/device_font_metrics.h"

namespace thermdrv {

struct DeviceFont;
struct PrinterModel;

// Fills in one face of a font. `position` is the index of a Y expansion; false when the font has
// none there. Clears the font's ProportTable when the model has no such width table.
bool BuildDeviceFontMetrics(const PrinterModel& model, DeviceFont& font, int fontIndex,
                            int position, DeviceFontMetrics& entry);

// Returns 1 or the listed factor, whichever is nearest to the value's whole part; on a tie, the
// earlier one.
int NearestExpansion(double value, std::span<const uint8_t> expansions);

// Adds the faces of all fonts to the model; null when one of them cannot be described. The caller
// holds the lock that lets only one thread load a model.
std::unique_ptr<PrinterModel> BuildDeviceFontTable(std::unique_ptr<PrinterModel> model);

}  // namespace thermdrv
