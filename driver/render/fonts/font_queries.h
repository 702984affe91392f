// The entry points through which the graphics engine queries the printer's resident fonts.
#pragma once

#include <cstdint>
#include <span>

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

int32_t DrvQueryFont(platform::DHPDEV handle, uint32_t face, platform::IFIMETRICS* metrics);
const platform::FD_GLYPHSET* DrvQueryFontTree(platform::DHPDEV handle, uint32_t face,
                                              uint32_t mode);
int32_t DrvQueryFontData(platform::DHPDEV handle, const platform::FONTOBJ& font, uint32_t mode,
                         platform::HGLYPH glyph, platform::GLYPHDATA* glyphData,
                         platform::FD_DEVICEMETRICS* deviceMetrics);
bool DrvQueryAdvanceWidths(platform::DHPDEV handle, const platform::FONTOBJ& font, uint32_t mode,
                           std::span<const platform::HGLYPH> glyphs,
                           std::span<platform::FIX> widths);
int32_t DrvGetGlyphMode(platform::DHPDEV handle, const platform::FONTOBJ& font);

}  // namespace thermdrv
