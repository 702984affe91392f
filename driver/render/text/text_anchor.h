// Computes the reference point of a text, which the printer's command contains.
#pragma once

#include "driver/modeldb/model/font_records.h"
#include "driver/render/text/text_object.h"

namespace thermdrv {

struct TextAnchorOptions {
  // The values of the model's FontTopPos, which determine the vertical position of the anchor
  // within the text's cell.
  enum Line { kTop = 1, kBottom = 2, kBaseline = 3, kTopOfBox = 4, kBaselineFromBelow = 5 };

  int32_t ReferenceLine = kTop;
  int32_t PageRotation = 0;
  bool TopDown = false;
  uint16_t Alignments = 0;  // the TextFlag bits that the printer honours
};

// `mapped` is the text's rectangle. It and the result are in the printer's coordinates.
Point ComputeTextAnchor(const TextObject& text, const DeviceFont& font, const Rect& mapped,
                        const TextAnchorOptions& options);

// Returns the height of the part below the baseline in a cell of this height.
inline int32_t DescentOfCell(const DeviceFont& font, int32_t cellHeight) {
  return font.Height > 0 ? static_cast<int32_t>(int64_t{cellHeight} * font.Descent / font.Height)
                         : 0;
}

}  // namespace thermdrv
