// The look that the two scroll bars of a control share, beside the bars themselves.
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

  // How thick the bars are: -1 for the system's size, else 12 to 36.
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

  // The bars are copied too.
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
