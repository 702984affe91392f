// The base class of controls that scroll. It has a horizontal and a vertical scroll bar in its
// frame and handles the mouse on them: arrows and track repeat while they are pressed, and the
// thumb can be dragged. A derived class sets the ranges with SetScrollbarInfo, in units of its own,
// and scrolls its content in DoScrollerPositionChanged.
#pragma once

#include <QTimer>

#include "drawing/controls/base/sizable_control.h"
#include "drawing/controls/scroll_bars/styled_scroll_bar.h"
#include "drawing/controls/scrolling/scroll_bar_pair.h"
#include "drawing/controls/scrolling/scroll_info.h"

namespace orv {

class TZWDeCustomScrollControl;

// Creates the scroll bars of a control. Derived classes with their own class of scroll bars pass
// NewScrollbar<TheirClass>.
using TScrollbarMaker = std::unique_ptr<TZWDeCustomControlScrollbar> (*)(TZWDeScrollbarOwner&,
                                                                         TZWDeScrollbarKind);
template <typename Bar>
std::unique_ptr<TZWDeCustomControlScrollbar> NewScrollbar(TZWDeScrollbarOwner& owner,
                                                          TZWDeScrollbarKind kind) {
  return std::make_unique<Bar>(owner, kind);
}

class ORVDRAWENGR_EXPORT TZWDeCustomScrollControl : public TZWDeCustomSizableControl,
                                                    private TZWDeScrollbarOwner {
 public:
  explicit TZWDeCustomScrollControl(
      QWidget* parent = nullptr,
      TScrollbarMaker newScrollbar = &NewScrollbar<TZWDeControlScrollbar>);

  TZWDeControlScrollbars& Scrollbars() { return FScrollbars; }
  TZWDeCustomControlScrollbar& Scrollbar(TZWDeScrollbarKind kind) const {
    return kind == TZWDeScrollbarKind::zwdskHorizontal ? *FScrollbarHorz : *FScrollbarVert;
  }
  int GetHorzScrollbarHeight() const { return ScrollbarThickness(); }
  int GetVertScrollbarWidth() const { return ScrollbarThickness(); }
  bool IsHorzScrollBarVisible() const { return FScrollbarHorz->Visible(); }
  bool IsVertScrollBarVisible() const { return FScrollbarVert->Visible(); }

  TZWDeScrollInfo GetScrollbarInfo(TZWDeScrollbarKind kind) const;
  // Applies the settings. The position is reported even if it stays the same, unless nothing
  // changes at all.
  void SetScrollbarInfo(TZWDeScrollbarKind kind, const TZWDeScrollInfo& info);
  // Scrolls by a step, as the bar's buttons and track do. Does nothing when the bar is hidden.
  void Scroll(TZWDeScrollbarKind kind, TZWDeScrollStep step);

  // The rectangle of a bar in window coordinates, empty when it is hidden.
  TRect GetScrollbarRect(TZWDeScrollbarKind kind) const;
  // The scroll position for a point on a bar. With `extend`, points beside the track give the
  // positions at its ends, and the thumb counts as track.
  int GetPositionAtPos(TZWDeScrollbarKind kind, TPoint p, bool extend) const;

  void Assign(const TZWDeCustomControl& source) override;
  const TPropertyTable& Published() const override;

  // Fired before a bar moves, with its current position and the new one, which the handler may
  // change or refuse.
  std::function<void(TZWDeScrollbarKind, int curPos, int& scrollPos, bool& canScroll)> OnScroll;
  std::function<void(TZWDeScrollbarKind)> OnScrollChangeEvent;

 protected:
  // Called before every change of a position, which an override may correct or refuse.
  bool CanScrollToPos(TZWDeScrollbarKind, int& /*pos*/) override { return true; }
  virtual void DoScrollerPositionChanging(TZWDeScrollbarKind, int /*curPos*/, int& /*scrollPos*/,
                                          bool& /*canScroll*/) {}
  virtual void DoScrollerPositionChanged(TZWDeScrollbarKind, int /*oldPos*/, int /*newPos*/) {}
  // The colour of the square between the two bars.
  virtual TColor GetBackgroundColor() const { return clScrollBar; }

  QMargins FrameMargins() const override;
  void PaintFrame(QPainter& painter) override;
  TZWDeNCArea GetInheritedNCArea(TPoint p) const override;
  void NCMouseDown(Qt::MouseButton button, TPoint p) override;
  void NCMouseMove(TPoint p) override;
  void NCMouseUp(Qt::MouseButton button, TPoint p) override;
  void NCMouseLeave() override;
  void StopTracking() override;

 private:
  // The part of a scroll bar that is under the mouse.
  struct THittest {
    TZWDeCustomControlScrollbar* Bar = nullptr;
    TZWDeScrollerHitPart Part = TZWDeScrollerHitPart::zwspNone;
    bool Enabled = true;

    bool operator==(const THittest&) const = default;
  };
  THittest HittestAt(TPoint p) const;

  void ScrollerChanged(TBar& bar) override;
  void ScrollerVisibleChanged(TBar& bar) override;
  void ScrollerPositionChanging(TBar& bar, int& scrollPos, bool& canScroll) override;
  void ScrollerPositionChanged(TBar& bar, int oldPos, int newPos) override;
  void ShowScrollerStep() override { repaint(); }
  TZWDeScrollbarInteraction ScrollerInteraction(const TBar& bar) const override;

  int ScrollbarThickness() const;
  TRect BarRect(const TBar& bar) const { return GetScrollbarRect(bar.Kind()); }
  void RedrawScrollbars();

  // How far the mouse was dragged along the pressed bar, in pixels and in scroll positions.
  int DragDistance() const;
  int DragIncrement() const;
  void DragThumb(TPoint p);
  bool IsBesideBar(TPoint p) const;

  // CanRepeat tells whether the pressed button or track scrolls, which it does while the mouse is
  // on it. ScrollOnce scrolls by one step.
  bool CanRepeat() const;
  void ScrollOnce();
  void Repeat();

  std::unique_ptr<TZWDeCustomControlScrollbar> FScrollbarHorz;
  std::unique_ptr<TZWDeCustomControlScrollbar> FScrollbarVert;
  TZWDeControlScrollbars FScrollbars;

  THittest FHotTest;
  THittest FDownTest;
  TPoint FDownPoint;
  TPoint FMovePoint;
  int FDownPosition = 0;
  bool FMovingThumb = false;
  QTimer FRepeatTimer;
};

}  // namespace orv
