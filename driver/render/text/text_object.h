// Turns a run of text in one of the printer's fonts into commands.
#pragma once

#include "driver/render/state/text_state.h"

namespace thermdrv {

struct DriverPdev;

// Prints a text. Text in a barcode font or command font is held until the end of the page. Text
// that cannot be printed is dropped.
void EmitTextObject(DriverPdev& pdev, TextObject text);

// Prints a text in the ANSI code page, which is converted to UTF-16 if the font needs that.
void EmitAnsiText(DriverPdev& pdev, TextObject text);

}  // namespace thermdrv
