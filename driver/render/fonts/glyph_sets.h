// The characters of the device fonts. The sets are shared by all device contexts and never change.
#pragma once

#include <optional>

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

// The characters of a font. `unicodeKind` is its field Unicode: 0 for a font in the code page of
// `charSet`, 1 for a Unicode font, 2 for one with Thai.
const platform::FD_GLYPHSET& GlyphSetOf(int unicodeKind, int charSet);

// A character's index in the width table of a Unicode font; nullopt when the table lacks it.
std::optional<int> GlyphPosition(int unicodeKind, char16_t character);

}  // namespace thermdrv
