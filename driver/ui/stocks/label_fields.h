// The size, margins, darkness and speed of a label, which the Options page and the Define Stock
// dialog show in the same controls. Lengths are stored in the DEVMODE as they are read.
#pragma once

#include "driver/ui/frame/page_data.h"
#include "driver/ui/printer/label_limits.h"

namespace thermui {

class LabelFields {
 public:
  static constexpr int kSpeed = 103, kDarkness = 104;

  LabelFields(Window& window, PageData& data) : FWindow(window), FData(data) {}

  void FillDarknessSpeedCombos();
  // Shows the stock at `position`, or the DEVMODE's values for 0. With `disable`, the fields can be
  // edited only for position 0.
  void ShowStock(int position, bool disable);

  // Limits a length that the user has typed to the model's range.
  void OnFocusLost(int control, Reserve reserve);
  void FitMarginsToPrintable();
  // Stores the size, limited to the model's range, and adapts the margins to it.
  void ReadSizes();

  void StoreLengths();
  void ShowLengths();

  int32_t SelectedValue(int list) const;

 private:
  struct Direction;
  static const Direction kAcross, kAlong;

  int32_t Largest(const Direction& direction, Reserve reserve) const;
  void ClampSize(const Direction& direction, Reserve reserve);
  void Fit(const Direction& direction);
  void SelectValue(int list, int32_t value);

  Window& FWindow;
  PageData& FData;
};

}  // namespace thermui
