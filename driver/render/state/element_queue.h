// The commands of a page's elements, which wait in drawing order for the end of the page.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace thermdrv {

// The kinds of elements. The commands of a page are sent by category.
enum ElementCategory : int32_t {
  kBarcodeElement = 0x01,
  kTextElement = 0x02,  // also RFID blocks
  kBoxElement = 0x03,
  kLineElement = 0x08,
  kInverseElement = 0x10,
  kGraphicElement = 0x20,
  kRecalledGraphicElement = 0x40,
  kEllipseElement = 0x80,
  kAnyElement = 0xFF,
  kOverlayElement = 0x100,  // added to a category: part of the overlay
};

struct CommandRecord {
  int32_t Flags = 0;  // ElementCategory
  int32_t Pass = 0;   // the print pass for which the command was expanded
  std::string Bytes;

  bool IsOverlay() const { return Flags & kOverlayElement; }
};

using CommandQueue = std::vector<CommandRecord>;

}  // namespace thermdrv
