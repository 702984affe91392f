// Turns a run of text in one of the printer's fonts into commands.
#pragma once

#include "driver/render/state/text_state.h"

namespace thermdrv {

struct DriverPdev;

// Text in a barcode font or a command font waits for the end of the page. Text that cannot be
// printed is dropped.
void EmitTextObject(DriverPdev& pdev, TextObject text);

// The same for a text in the ANSI code page, whichever kind of text the font takes.
void EmitAnsiText(DriverPdev& pdev, TextObject text);

}  // namespace thermdrv
