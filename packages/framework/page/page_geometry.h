// The sizes of label and paper, which follow each other: the paper is the label and its gap.
#pragma once

namespace orv {

// In millimetres. After one of them has been given a new value, the caller tells which.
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

// What can be entered, in millimetres. The limits depend on the unit that is shown.
struct TPageLimits {
  double SmallestSize;
  double SmallestMargin;
  double LargestMargin;
};
constexpr TPageLimits PageLimits(bool inInches) {
  return inInches ? TPageLimits{0.04 * 25.4, -100, 990} : TPageLimits{1, -10, 99};
}

}  // namespace orv
