// What the output of one text remembers for the next ones.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "driver/render/state/rect.h"

namespace thermdrv {

// A text that is set like the one before it need not select its font again.
struct TextKey {
  int32_t Font = 0;
  int32_t XExp = 0;
  int32_t YExp = 0;
  int32_t Rotation = 0;
  int32_t Flags = 0;
  int32_t Color = 0;
  int32_t Side = 0;

  bool operator==(const TextKey&) const = default;
};

// Text in a barcode font or a command font, which is joined at the end of the page.
struct BarcodeTextRun {
  int32_t Font = 0;  // from 1
  int32_t X = 0;
  int32_t Y = 0;
  int32_t XExp = 0;
  int32_t YExp = 0;
  int32_t Rotation = 0;
  bool Map = false;  // X and Y are page coordinates
  int32_t Key = 0;   // when it is sent: 0 with the elements, 1 before EndPage, 2 after it
  std::string Text;
};

// Numbers the areas of an RFID tag that text elements print, so that each is read only once.
struct RfidReads {
  struct Area {
    int32_t StartByte = 0;
    int32_t Length = 0;
    int32_t Counter = 0;
  };

  int32_t Mask = 0;           // the field types that were read
  std::array<Area, 9> Areas;  // by the highest bit of the field type
};

}  // namespace thermdrv
