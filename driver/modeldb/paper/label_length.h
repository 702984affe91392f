// The longest label that a printer can image with its memory, in tenths of a millimetre.
#pragma once

#include <cstdint>

namespace thermdrv {

struct DriverDevMode;
struct PrinterModel;

int32_t GetMaxLabelLength(const PrinterModel* model, const DriverDevMode* devMode);

}  // namespace thermdrv
