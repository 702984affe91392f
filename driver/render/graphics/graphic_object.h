// Turns a picture on the page into the printer's graphic commands.
#pragma once

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

struct DriverPdev;

// The picture's corner is at (x, y) of the page, and its 0 bits are ink.
void EmitGraphicObject(DriverPdev& pdev, int x, int y, const BitRows& picture);

// For a picture that a label program has already put into the printer's own format.
void EmitPrinterFormatGraphic(DriverPdev& pdev, int x, int y, int width, int height, Bytes data);

}  // namespace thermdrv
