// Texts in the printer's fonts, and the state that their output keeps from one text to the next.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "driver/render/state/rect.h"

namespace thermdrv {

// Templates find these flags in bits 8 to 23 of the parameter "Flag"; a label program may set
// further bits.
enum TextFlag : uint16_t {
  kEightBitText = 0x80,  // 8-bit text even in a Unicode font
  kLeftToRightText = 0x400,
  kRightToLeftText = 0x800,
  kUnicodeText = 0x1000,
  kCentredText = 0x4000,
  kRightAlignedText = 0x8000,
};

struct TextObject {
  // If Map is true, this is the top left corner of the text's cell on the page, otherwise its
  // position in the printer's coordinates.
  Point Position;
  int32_t Width = 0;
  int32_t Height = 0;
  int32_t Font = 0;  // from 1
  // Expansion factors, or the size in dots for a scalable font.
  int32_t XExp = 1;
  int32_t YExp = 1;
  int32_t Pitch = 0;
  int32_t Rotation = 0;   // quarter turns to the left
  std::string_view Text;  // for a Unicode font, the bytes of UTF-16
  bool Map = false;
  bool KeepsBaseline = false;  // whether a cell that crosses the page's edge is not moved
  uint16_t Flags = 0;          // TextFlag
  int32_t Scale = 100;
  int32_t LineCount = 1;
  int32_t Color = 0;
  Rect Reference;  // the box for printers that fit the text into it
};

// The font settings of the last text. A text with the same settings need not select its font again.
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

// A piece of text in a barcode font or command font. The pieces are joined at the end of the page.
struct BarcodeTextRun {
  int32_t Font = 0;  // from 1
  int32_t X = 0;
  int32_t Y = 0;
  int32_t Width = 0;  // width of the cell whose corner is (X, Y)
  int32_t Height = 0;
  int32_t XExp = 0;
  int32_t YExp = 0;
  int32_t Rotation = 0;
  bool Map = false;  // X and Y are page coordinates
  int32_t Key = 0;   // a TextRunKey that determines when the text is sent
  std::string Text;
};

// Raw data that an application writes between two markers, possibly in several pieces.
struct FieldDataCapture {
  // A piece of text that is held back because it may be the beginning of the start marker.
  struct HeldRun {
    TextObject Object;
    std::string Text;
  };

  bool Active = false;  // the start marker has been seen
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

  int32_t Mask = 0;           // field types that have been read
  std::array<Area, 9> Areas;  // index: the highest bit of the field type
};

}  // namespace thermdrv
