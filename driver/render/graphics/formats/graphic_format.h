// The picture formats of printers, as listed in the model capability "NativeGrSupport".
#pragma once

#include <cstdint>

namespace thermdrv {

// Any other value means one command for each row.
enum class GraphicFormat : int32_t {
  BitRuns = 1,
  RowRepeat = 2,
  LinesFromTop = 3,  // a command for each row, including the blank rows above the picture
  MirroredRuns = 4,
  FramedRuns = 5,
  MarkedRuns = 6,
  Img = 7,
  FedPackBits = 8,
  DeflatedText = 9,
  ZippedBitmap = 10,
  CountedFills = 11,
  EscapedRuns = 12,
  LetterRuns = 13,
  LineRaster = 15,
  BitTree = 16,
  LinesUpward = 17,
  ReversedRuns = 18,
  Base64Bitmap = 19,
  Lz = 20,
  LinesLowBitFirst = 21,
  LengthFills = 22,
  PclRuns = 23,
};

}  // namespace thermdrv
