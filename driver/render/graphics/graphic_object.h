// Turns a picture on the page into the printer's graphic commands.
#pragma once

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

struct DriverPdev;

// Prints a picture with its top left corner at (x, y) of the page. Its 0 bits are ink.
void EmitGraphicObject(DriverPdev& pdev, int x, int y, const BitRows& picture);

// Prints a picture that a label program has already encoded in the printer's own format.
void EmitPrinterFormatGraphic(DriverPdev& pdev, int x, int y, int width, int height, Bytes data);

}  // namespace thermdrv
