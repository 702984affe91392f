// A scroll bar that is no widget: it keeps the range, the position and the look, knows where its
// parts lie in a rectangle, and paints itself there. The control around it handles the mouse.
#pragma once

#include "drawing/changes/batch.h"
#include "drawing/controls/scroll_bars/scroll_bar_kinds.h"
#include "drawing/controls/scroll_bars/scroll_bar_owner.h"
#include "drawing/controls/scroll_bars/scroll_bar_parts.h"
#include "drawing/geometry/rects.h"

class QPainter;

namespace orv {

enum class TZWDeScrollStep {
  zwscLineUp,
  zwscLineDown,
  zwscPageUp,
  zwscPageDown,
  zwscTop,
  zwscBottom
};

class ORVDRAWENGR_EXPORT TZWDeCustomControlScrollbar : public TPublisher {
 public:
  TZWDeCustomControlScrollbar(TZWDeScrollbarOwner& owner, TZWDeScrollbarKind kind);
  TZWDeCustomControlScrollbar(const TZWDeCustomControlScrollbar&) = delete;
  TZWDeCustomControlScrollbar& operator=(const TZWDeCustomControlScrollbar&) = delete;
  virtual ~TZWDeCustomControlScrollbar() = default;

  TZWDeScrollbarKind Kind() const { return FKind; }
  bool IsVertical() const { return FKind == TZWDeScrollbarKind::zwdskVertical; }

  // A batch is silent. What changed in it is reported at its outermost end.
  void BeginUpdate();
  void EndUpdate();
  bool InUpdate() const { return FBatch.IsOpen(); }
  // Holds back the reports of the position and the range only.
  void LockPosChange() { FPosChangeLock.Begin(); }
  void UnlockPosChange() { FPosChangeLock.End(); }
  bool PosChangeLocked() const { return FPosChangeLock.IsOpen(); }

  int Min() const { return FMin; }
  void SetMin(int value) { SetLimits(std::min(value, FMax), FMax); }
  int Max() const { return FMax; }
  void SetMax(int value) { SetLimits(FMin, std::max(value, FMin)); }
  void SetLimits(int min, int max);
  // From the lowest to the highest position, and to Max.
  int GetRange() const;
  int GetFullRange() const;
  // Starts at 0.
  void SetRange(int value);
  // The highest position: where the last page begins, unless the page is not trimmed.
  virtual int GetMaximumValue() const;
  int Position() const { return FPosition; }
  virtual void SetPosition(int value);
  // To the position or, when that lies outside, to the nearer end.
  void MoveTo(int64_t value) {
    SetPosition(static_cast<int>(std::clamp<int64_t>(value, FMin, FMax)));
  }
  int PageSize() const { return FPageSize; }
  void SetPageSize(int value) { Set(FPageSize, value); }
  bool TrimPageSize() const { return FTrimPageSize; }
  void SetTrimPageSize(bool value);

  // Steps lie between 1 and kMostChange.
  static constexpr int kMostChange = 32767;
  int SmallChange() const { return FSmallChange; }
  void SetSmallChange(int value) { Set(FSmallChange, std::clamp(value, 1, kMostChange)); }
  int LargeChange() const { return FLargeChange; }
  void SetLargeChange(int value) { Set(FLargeChange, std::clamp(value, 1, kMostChange)); }
  // Splits the steps of Scroll into small ones that are shown one by one.
  bool Smooth = false;
  void Scroll(TZWDeScrollStep step);

  // Whether the position follows a dragged thumb at once, and not only when it is released.
  bool Track() const { return FTrack; }
  void SetTrack(bool value) { Set(FTrack, value); }
  // How far from the bar the mouse may go before a dragged thumb jumps back; -1 for any distance.
  virtual int GetSensitivity() const { return FSensitivity; }
  void SetSensitivity(int value) { FSensitivity = std::max(value, -1); }

  bool Enabled() const { return FEnabled; }
  void SetEnabled(bool value) { Set(FEnabled, value); }
  bool Visible() const { return FVisible; }
  void SetVisible(bool value);
  TZWDeScrollbarStyle Style() const { return FStyle; }
  void SetStyle(TZWDeScrollbarStyle value) { Set(FStyle, value); }
  TZWDeScrollThumbline ThumbLines() const { return FThumbLines; }
  void SetThumbLines(TZWDeScrollThumbline value) { Set(FThumbLines, value); }
  TZWDeScrollButtonLayout ButtonLayout() const { return FButtonLayout; }
  void SetButtonLayout(TZWDeScrollButtonLayout value) { Set(FButtonLayout, value); }
  // A groove along the track.
  bool SlideLine() const { return FSlideLine; }
  void SetSlideLine(bool value) { Set(FSlideLine, value); }
  // Kept for the owner; no style has a border in this colour.
  TColor BorderColor() const { return FBorderColor; }
  void SetBorderColor(TColor value) { Set(FBorderColor, value); }
  // Along the bar: -1 for the system's size, 0 for no buttons, else 12 or more.
  int ButtonSize() const { return FButtonSize; }
  void SetButtonSize(int value);
  // -1 for a thumb as long as the page is large.
  int ThumbSize() const { return FThumbSize; }
  void SetThumbSize(int value) { Set(FThumbSize, std::max(value, -1)); }

  TZWDeScrollbarPart& Background() { return FParts.Background; }
  TZWDeScrollbarPart& ButtonColors() { return FParts.ButtonColors; }
  TZWDeScrollbarPart& ButtonExtra() { return FParts.ButtonExtra; }
  TZWDeScrollbarPart& ButtonLeft() { return FParts.ButtonLeft; }
  TZWDeScrollbarPart& ButtonRight() { return FParts.ButtonRight; }
  TZWDeScrollbarPart& Icons() { return FParts.Icons; }
  TZWDeScrollbarPart& Thumb() { return FParts.Thumb; }
  // Of the left, the right or the extra button.
  const TZWDeScrollbarPart& ButtonOf(TZWDeScrollerHitPart button) const;

  void Assign(const TZWDeCustomControlScrollbar& source);

  // Where the parts lie on a bar that covers `bar`. A part that does not show is empty.
  int GetButtonSize(const TRect& bar) const;
  TRect GetButtonRect(const TRect& bar, TZWDeScrollerHitPart button) const;
  TRect GetBackRect(const TRect& bar) const;
  int GetThumbSize(const TRect& bar) const;
  TRect GetThumbRect(const TRect& bar) const;
  int GetDefaultThumbSize(const TRect& bar, int page) const;
  // Where the thumb of a position starts on `track`.
  int GetPositionPos(const TRect& track, int pos) const;
  // Half the difference in length between a fixed thumb and one that shows how large the page is.
  int GetThumbOffset(const TRect& bar) const;

  // The extent of a rectangle along the bar, and a rectangle cut to such an extent.
  struct TSpan {
    int Begin = 0;
    int End = 0;
    int Length() const { return End - Begin; }
  };
  TSpan Along(const TRect& r) const {
    return IsVertical() ? TSpan{r.Top, r.Bottom} : TSpan{r.Left, r.Right};
  }
  TRect Cut(const TRect& r, TSpan span) const {
    return IsVertical() ? TRect(r.Left, span.Begin, r.Right, span.End)
                        : TRect(span.Begin, r.Top, span.End, r.Bottom);
  }

  TZWDeScrollbarInteraction Interaction() const { return FOwner.ScrollerInteraction(*this); }

  // The colours of the parts as the mouse has them now.
  TColor GetBackColor() const;
  TColor GetPressedBackColor() const;
  TColor GetButtonColor(TZWDeScrollerHitPart button) const;
  TColor GetIconColor(TZWDeScrollerHitPart button) const;
  TColor GetThumbColor() const;

  virtual void Paint(QPainter& painter, const TRect& bar) = 0;

 private:
  template <typename T>
  void Set(T& field, T value) {
    if (field == value) return;
    field = value;
    if (FVisible) DoChange();
  }
  void DoChange();
  void DoRangeChanged();
  void DoPositionChanged(int oldPos);
  void MoveSmoothly(int distance, int steps);
  TColor StateColor(const TZWDeScrollbarPart& part, TZWDeScrollerHitPart hitPart,
                    TColor fallback) const;

  TZWDeScrollbarOwner& FOwner;
  const TZWDeScrollbarKind FKind;
  TZWDeScrollbarParts FParts;
  int FMin = 0;
  int FMax = 100;
  int FPageSize = 0;
  int FPosition = 0;
  int FSmallChange = 1;
  int FLargeChange = 1;
  int FSensitivity = -1;
  int FButtonSize = -1;
  int FThumbSize = -1;
  TColor FBorderColor = clWindowFrame;
  TZWDeScrollbarStyle FStyle = TZWDeScrollbarStyle::zwssDefault;
  TZWDeScrollThumbline FThumbLines = TZWDeScrollThumbline::zwtlNone;
  TZWDeScrollButtonLayout FButtonLayout = TZWDeScrollButtonLayout::zwdsbDefault;
  bool FEnabled = true;
  bool FVisible = false;
  bool FTrack = true;
  bool FTrimPageSize = true;
  bool FSlideLine = false;
  TNesting FBatch;
  TNesting FPosChangeLock;
  bool FWasVisible = false;
  int FUpdatePos = 0;
};

// Holds a batch open for as long as it lives.
using TScrollbarUpdate =
    THold<TZWDeCustomControlScrollbar, &TZWDeCustomControlScrollbar::BeginUpdate,
          &TZWDeCustomControlScrollbar::EndUpdate>;

}  // namespace orv
