// The entry points for escapes: queries and raw data from an application, apart from drawing.
#pragma once

#include <cstdint>
#include <span>

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

enum EscapeNumber : uint32_t {
  QUERYESCSUPPORT = 8,
  SETCOPYCOUNT = 17,
  PASSTHROUGH = 19,  // a count and raw bytes, or in private mode a label program's record
  GETTECHNOLOGY = 20,
};

// Handles an escape; returns -1 when it is unknown or refused.
int32_t DrvEscape(platform::SURFOBJ* surface, uint32_t escape, std::span<const uint8_t> input,
                  std::span<uint8_t> output);
int32_t DrvDrawEscape(platform::SURFOBJ* surface, uint32_t escape, std::span<const uint8_t> input);
int32_t DrvFontManagement(platform::SURFOBJ* surface, const platform::FONTOBJ* font, uint32_t mode,
                          std::span<const uint8_t> input, std::span<uint8_t> output);

}  // namespace thermdrv
