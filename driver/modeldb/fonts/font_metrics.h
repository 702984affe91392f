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

// Fills one face. `position` counts the font's Y expansions from 0; false when it has none there. A
// font that names a missing width table loses that number.
bool BuildDeviceFontMetrics(const PrinterModel& model, DeviceFont& font, int fontIndex,
                            int position, DeviceFontMetrics& entry);

// The factor nearest to the value's whole part among the list and 1; a tie keeps the earlier one.
int NearestExpansion(double value, std::span<const uint8_t> expansions);

// The model with the faces of all its fonts, or nothing when one of them cannot be described. Runs
// under the driver's model-loading lock.
std::unique_ptr<PrinterModel> BuildDeviceFontTable(std::unique_ptr<PrinterModel> model);

}  // namespace thermdrv
