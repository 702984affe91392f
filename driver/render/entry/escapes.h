// The entry points for what an application asks or sends beside drawing.
#pragma once

#include <cstdint>
#include <span>

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

enum EscapeNumber : uint32_t {
  QUERYESCSUPPORT = 8,
  SETCOPYCOUNT = 17,
  PASSTHROUGH = 19,  // a count and raw bytes; in private mode a label program's record
  GETTECHNOLOGY = 20,
};

// -1 for an escape that is unknown or refused.
int32_t DrvEscape(platform::SURFOBJ* surface, uint32_t escape, std::span<const uint8_t> input,
                  std::span<uint8_t> output);
int32_t DrvDrawEscape(platform::SURFOBJ* surface, uint32_t escape, std::span<const uint8_t> input);
int32_t DrvFontManagement(platform::SURFOBJ* surface, const platform::FONTOBJ* font, uint32_t mode,
                          std::span<const uint8_t> input, std::span<uint8_t> output);

}  // namespace thermdrv
