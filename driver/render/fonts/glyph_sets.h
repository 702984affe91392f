// The characters of the device fonts. The sets are shared by all device contexts and never change.
#pragma once

#include <optional>

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

// `unicodeKind` is a font's Unicode: 0 for one of the Windows character set, 2 for one with Thai.
const platform::FD_GLYPHSET& GlyphSetOf(int unicodeKind, int charSet);

// A character's place in the width table of such a Unicode font; nothing when it has none.
std::optional<int> GlyphPosition(int unicodeKind, char16_t character);

}  // namespace thermdrv
