// The sizes of label and paper, which follow each other: the paper is the label and its gap.
#pragma once

namespace orv {

// Sizes in millimetres. After changing one of them, call the function with its name, which adjusts
// the others.
struct TPageGeometry {
  double LabelWidth = 0;
  double HorizontalGap = 0;
  double PaperWidth = 0;
  double LabelHeight = 0;
  double Gap = 0;
  double PaperHeight = 0;

  void LabelWidthOrGapChanged() { PaperWidth = LabelWidth + HorizontalGap; }
  void PaperWidthChanged() { HorizontalGap = PaperWidth - LabelWidth; }
  void LabelHeightOrGapChanged() { PaperHeight = LabelHeight + Gap; }
  void PaperHeightChanged() { LabelHeight = PaperHeight - Gap; }
  bool IsLabelTooWide() const { return LabelWidth > PaperWidth; }
};

// The limits of the user's input in millimetres. They depend on the displayed unit.
struct TPageLimits {
  double SmallestSize;
  double SmallestMargin;
  double LargestMargin;
};
constexpr TPageLimits PageLimits(bool inInches) {
  return inInches ? TPageLimits{0.04 * 25.4, -100, 990} : TPageLimits{1, -10, 99};
}

}  // namespace orv
