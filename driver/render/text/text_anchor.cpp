#include "driver/render/text/text_anchor.h"

#include "driver/render/elements/placement.h"

namespace thermdrv {
namespace {

// Returns which part of the text's length is before its reference point, in halves: 0 for
// left-aligned text, 1 for centred, 2 for right-aligned.
int32_t AlignmentHalves(uint16_t flags) {
  return flags & kCentredText ? 1 : flags & kRightAlignedText ? 2 : 0;
}

// Returns the height of all lines before the last one, which has the reference point. Two resident
// fonts have a line spacing smaller than their cells.
int32_t HeightOfEarlierLines(const TextObject& text, const DeviceFont& font, int32_t cell) {
  if (text.LineCount <= 1) return 0;
  const int32_t height = (text.LineCount - 1) * cell;
  const bool close = font.CardSlot == -1 && (font.Number == 8 || font.Number == 9);
  return close ? height * 100 / 127 : height;
}

// Returns the space above a text that is aligned to the bottom of its box. This is for fonts
// without a reference line.
int32_t SpareHeight(const TextObject& text, const DeviceFont& font, int32_t pageRotation) {
  if (font.VectorFont == 2 || (pageRotation + text.Rotation) % 2 != 0) return 0;
  const int32_t box = pageRotation % 2 == 0 ? text.Height : text.Width;
  return box - text.YExp * (font.VectorFont == 1 ? 1 : font.Height);
}

int32_t OffsetAcross(const TextObject& text, const DeviceFont& font,
                     const TextAnchorOptions& options) {
  const int32_t box = text.Rotation % 2 == 0 ? text.Height : text.Width;
  const bool scales = font.VectorFont == 1 || font.VectorFont == 2;
  const int32_t height = scales ? box : text.YExp * font.Height;
  const int32_t descent = scales ? DescentOfCell(font, box) : text.YExp * font.Descent;
  switch (options.ReferenceLine) {
    case TextAnchorOptions::kTop:
      return 0;
    case TextAnchorOptions::kBottom:
      return height;
    case TextAnchorOptions::kBaseline:
      return height - descent + HeightOfEarlierLines(text, font, box);
    case TextAnchorOptions::kBaselineFromBelow:
      return descent;
    default:
      return SpareHeight(text, font, options.PageRotation);
  }
}

}  // namespace

Point ComputeTextAnchor(const TextObject& text, const DeviceFont& font, const Rect& mapped,
                        const TextAnchorOptions& options) {
  const int32_t halves = AlignmentHalves(text.Flags & options.Alignments);
  if (options.ReferenceLine == TextAnchorOptions::kTopOfBox)
    return {mapped.Left + mapped.Width() * halves / 2, mapped.Top};
  const int32_t length = text.Rotation % 2 == 0 ? text.Width : text.Height;
  return GetAnchorPoint(mapped, {halves * length / 2, OffsetAcross(text, font, options)},
                        options.PageRotation + text.Rotation, options.TopDown);
}

}  // namespace thermdrv
