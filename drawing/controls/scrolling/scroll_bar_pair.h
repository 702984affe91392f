// The two scroll bars of a control, and the settings of their look that they share.
#pragma once

#include "drawing/controls/scroll_bars/scroll_bar.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeControlScrollbars : public TPublisher {
 public:
  TZWDeControlScrollbars(TZWDeCustomControlScrollbar& horizontal,
                         TZWDeCustomControlScrollbar& vertical, std::function<void()> sizeChanged)
      : FHorizontal(horizontal), FVertical(vertical), FSizeChanged(std::move(sizeChanged)) {}
  TZWDeControlScrollbars(const TZWDeControlScrollbars&) = delete;
  TZWDeControlScrollbars& operator=(const TZWDeControlScrollbars&) = delete;

  TZWDeCustomControlScrollbar& Horizontal() { return FHorizontal; }
  TZWDeCustomControlScrollbar& Vertical() { return FVertical; }

  // The thickness of both bars: -1 for the default, otherwise 12 to 36.
  int Height() const { return FHeight; }
  void SetHeight(int value);
  bool ExtraButton() const { return FExtraButton; }
  void SetExtraButton(bool value);
  TZWDeScrollButtonLayout Layout() const { return FLayout; }
  void SetLayout(TZWDeScrollButtonLayout value);
  TZWDeScrollbarStyle Style() const { return FStyle; }
  void SetStyle(TZWDeScrollbarStyle value);
  TZWDeScrollThumbline ThumbLines() const { return FThumbLines; }
  void SetThumbLines(TZWDeScrollThumbline value);
  void SetSmooth(bool value) { FHorizontal.Smooth = FVertical.Smooth = value; }

  // Copies the settings and both bars.
  void Assign(const TZWDeControlScrollbars& source);
  const TPropertyTable& Published() const override;

 private:
  TZWDeCustomControlScrollbar& FHorizontal;
  TZWDeCustomControlScrollbar& FVertical;
  std::function<void()> FSizeChanged;
  int FHeight = -1;
  bool FExtraButton = false;
  TZWDeScrollButtonLayout FLayout = TZWDeScrollButtonLayout::zwdsbDefault;
  TZWDeScrollbarStyle FStyle = TZWDeScrollbarStyle::zwssDefault;
  TZWDeScrollThumbline FThumbLines = TZWDeScrollThumbline::zwtlNone;
};

}  // namespace orv
