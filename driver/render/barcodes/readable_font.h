// Chooses the resident font, and its size, that best fills the room below a barcode's bars.
#pragma once

#include <cstdint>

namespace thermdrv {

struct DriverPdev;

struct ReadableRoom {
  int32_t Width = 0;  // dots
  int32_t Height = 0;
  int32_t Characters = 0;
  int32_t Rotation = 0;
  bool AllowsOcr = true;  // OCR fonts lack many characters
};

struct ReadableFont {
  int32_t Number = 0;  // 0: the model lacks the font
  int32_t XExp = 1;
  int32_t YExp = 1;
  int32_t Spacing = 0;
  int32_t Leftover = 0;  // width in dots that the text does not use
};

ReadableFont SelectHumanReadableFont(DriverPdev& pdev, ReadableRoom room);

}  // namespace thermdrv
