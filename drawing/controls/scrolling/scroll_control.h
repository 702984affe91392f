// The base of the controls that scroll. It keeps a horizontal and a vertical scroll bar in its
// frame, and the mouse moves them: arrows and track repeat while they are held, and the thumb is
// dragged. A descendant sets the ranges with SetScrollbarInfo, in units of its own, and shows the
// new place in DoScrollerPositionChanged.
#pragma once

#include <QTimer>

#include "drawing/controls/base/sizable_control.h"
#include "drawing/controls/scroll_bars/styled_scroll_bar.h"
#include "drawing/controls/scrolling/scroll_bar_pair.h"
#include "drawing/controls/scrolling/scroll_info.h"

namespace orv {

class TZWDeCustomScrollControl;

// Makes the bars of a control. Descendants with a class of their own pass NewScrollbar<TheirClass>.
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
  // Reports the position even when it stays, unless nothing at all changes.
  void SetScrollbarInfo(TZWDeScrollbarKind kind, const TZWDeScrollInfo& info);
  // Moves a visible bar as its buttons and track do.
  void Scroll(TZWDeScrollbarKind kind, TZWDeScrollStep step);

  // In window coordinates; empty for a bar that is hidden.
  TRect GetScrollbarRect(TZWDeScrollbarKind kind) const;
  // The position that a point of a bar stands for. With extend, points beside the track stand for
  // its ends, and points on the thumb count like the track.
  int GetPositionAtPos(TZWDeScrollbarKind kind, TPoint p, bool extend) const;

  void Assign(const TZWDeCustomControl& source) override;
  const TPropertyTable& Published() const override;

  // Before a bar moves: its kind and position, and the next position, which may be changed or
  // refused.
  std::function<void(TZWDeScrollbarKind, int curPos, int& scrollPos, bool& canScroll)> OnScroll;
  std::function<void(TZWDeScrollbarKind)> OnScrollChangeEvent;

 protected:
  // Asked before every change of a position, which it may correct.
  bool CanScrollToPos(TZWDeScrollbarKind, int& /*pos*/) override { return true; }
  virtual void DoScrollerPositionChanging(TZWDeScrollbarKind, int /*curPos*/, int& /*scrollPos*/,
                                          bool& /*canScroll*/) {}
  virtual void DoScrollerPositionChanged(TZWDeScrollbarKind, int /*oldPos*/, int /*newPos*/) {}
  // Of the square between the two bars.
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
  // A part of a bar under the mouse.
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

  // How far the mouse has gone along the pressed bar, in pixels and in positions.
  int DragDistance() const;
  int DragIncrement() const;
  void DragThumb(TPoint p);
  bool IsBesideBar(TPoint p) const;

  // One step towards the pressed button or spare, while the mouse is on it.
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
