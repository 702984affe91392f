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
  // Position 0 shows the DEVMODE's values. With `disable`, only those can be edited.
  void ShowStock(int position, bool disable);

  // Keeps a length that the user has typed within what the model takes.
  void OnFocusLost(int control, Reserve reserve);
  void FitMarginsToPrintable();
  // Stores the size within its limits, and the margins that it then needs.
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
