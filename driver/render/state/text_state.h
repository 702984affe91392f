// A text in one of the printer's fonts, and what its output remembers for the next ones.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "driver/render/state/rect.h"

namespace thermdrv {

// Templates find these in bits 8 to 23 of Flag; a label program may set others.
enum TextFlag : uint16_t {
  kEightBitText = 0x80,  // even in a Unicode font
  kLeftToRightText = 0x400,
  kRightToLeftText = 0x800,
  kUnicodeText = 0x1000,
  kCentredText = 0x4000,
  kRightAlignedText = 0x8000,
};

struct TextObject {
  // With Map the top left corner of its cell on the page, else the printer's position of it.
  Point Position;
  int32_t Width = 0;
  int32_t Height = 0;
  int32_t Font = 0;  // from 1
  // Factors, or the size in dots of a font that scales.
  int32_t XExp = 1;
  int32_t YExp = 1;
  int32_t Pitch = 0;
  int32_t Rotation = 0;   // quarter turns to the left
  std::string_view Text;  // the bytes of UTF-16 for a Unicode font
  bool Map = false;
  bool KeepsBaseline = false;  // a cell that reaches past the page's edge is not moved in
  uint16_t Flags = 0;          // TextFlag
  int32_t Scale = 100;
  int32_t LineCount = 1;
  int32_t Color = 0;
  Rect Reference;  // the box of the text, for printers that fit it into one
};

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
  int32_t Width = 0;  // of the cell whose corner X and Y are
  int32_t Height = 0;
  int32_t XExp = 0;
  int32_t YExp = 0;
  int32_t Rotation = 0;
  bool Map = false;  // X and Y are page coordinates
  int32_t Key = 0;   // when it is sent: 0 with the elements, 1 before EndPage, 2 after it
  std::string Text;
};

// Raw data that an application writes between two markers, possibly in several pieces.
struct FieldDataCapture {
  // A piece that may turn out to begin the start marker.
  struct HeldRun {
    TextObject Object;
    std::string Text;
  };

  bool Active = false;  // the start marker has come
  std::string Collected;
  std::vector<HeldRun> Held;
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
