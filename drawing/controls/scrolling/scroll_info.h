// The settings of a scroll bar, as classes derived from the scroll control read and set them.
#pragma once

namespace orv {

struct TZWDeScrollInfo {
  int Min = 0;
  int Max = 0;
  int Page = 0;
  int Pos = 0;
  int Range = 0;  // Max - Min; SetScrollbarInfo ignores it
  int ButtonSize = 0;
  int ThumbSize = 0;
  int LargeChange = 0;
  int SmallChange = 0;
  bool Visible = false;
  bool Enabled = false;
  bool Smooth = false;
  bool LeftButtonEnabled = true;
  bool LeftButtonVisible = true;
  bool RightButtonEnabled = true;
  bool RightButtonVisible = true;
  bool Tracking = true;
  bool ThumbEnabled = true;
  bool ThumbVisible = true;
  bool TrimPageSize = true;

  bool operator==(const TZWDeScrollInfo&) const = default;
};

}  // namespace orv
