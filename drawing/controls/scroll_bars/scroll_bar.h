// A scroll bar that is not a widget: it stores the range, the position and the look, calculates the
// rectangles of its parts, and paints itself. The control that owns it handles the mouse.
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

  // Nothing is reported during a batch. Its changes are reported when the outermost one ends.
  void BeginUpdate();
  void EndUpdate();
  bool InUpdate() const { return FBatch.IsOpen(); }
  // Suppresses only the reports of changed positions and ranges.
  void LockPosChange() { FPosChangeLock.Begin(); }
  void UnlockPosChange() { FPosChangeLock.End(); }
  bool PosChangeLocked() const { return FPosChangeLock.IsOpen(); }

  int Min() const { return FMin; }
  void SetMin(int value) { SetLimits(std::min(value, FMax), FMax); }
  int Max() const { return FMax; }
  void SetMax(int value) { SetLimits(FMin, std::max(value, FMin)); }
  void SetLimits(int min, int max);
  // GetRange is the distance from Min to the highest position, GetFullRange that from Min to Max.
  int GetRange() const;
  int GetFullRange() const;
  // Sets the limits to 0 and `value`.
  void SetRange(int value);
  // The highest position: the start of the last page or, without TrimPageSize, Max.
  virtual int GetMaximumValue() const;
  int Position() const { return FPosition; }
  virtual void SetPosition(int value);
  // Moves to the position, clamped to the limits.
  void MoveTo(int64_t value) {
    SetPosition(static_cast<int>(std::clamp<int64_t>(value, FMin, FMax)));
  }
  int PageSize() const { return FPageSize; }
  void SetPageSize(int value) { Set(FPageSize, value); }
  bool TrimPageSize() const { return FTrimPageSize; }
  void SetTrimPageSize(bool value);

  // SmallChange and LargeChange lie between 1 and this value.
  static constexpr int kMostChange = 32767;
  int SmallChange() const { return FSmallChange; }
  void SetSmallChange(int value) { Set(FSmallChange, std::clamp(value, 1, kMostChange)); }
  int LargeChange() const { return FLargeChange; }
  void SetLargeChange(int value) { Set(FLargeChange, std::clamp(value, 1, kMostChange)); }
  // Whether Scroll animates its steps.
  bool Smooth = false;
  void Scroll(TZWDeScrollStep step);

  // Whether the position follows a dragged thumb immediately, not only when it is released.
  bool Track() const { return FTrack; }
  void SetTrack(bool value) { Set(FTrack, value); }
  // The distance from the bar at which a dragged thumb jumps back to its start; -1 for never.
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
  // Whether a groove is drawn along the track.
  bool SlideLine() const { return FSlideLine; }
  void SetSlideLine(bool value) { Set(FSlideLine, value); }
  // Only stored for the owner: no style draws a border in this colour.
  TColor BorderColor() const { return FBorderColor; }
  void SetBorderColor(TColor value) { Set(FBorderColor, value); }
  // The length of the buttons along the bar: -1 for the default, 0 for no buttons, otherwise at
  // least 12.
  int ButtonSize() const { return FButtonSize; }
  void SetButtonSize(int value);
  // The length of the thumb, -1 for one that is proportional to the page size.
  int ThumbSize() const { return FThumbSize; }
  void SetThumbSize(int value) { Set(FThumbSize, std::max(value, -1)); }

  TZWDeScrollbarPart& Background() { return FParts.Background; }
  TZWDeScrollbarPart& ButtonColors() { return FParts.ButtonColors; }
  TZWDeScrollbarPart& ButtonExtra() { return FParts.ButtonExtra; }
  TZWDeScrollbarPart& ButtonLeft() { return FParts.ButtonLeft; }
  TZWDeScrollbarPart& ButtonRight() { return FParts.ButtonRight; }
  TZWDeScrollbarPart& Icons() { return FParts.Icons; }
  TZWDeScrollbarPart& Thumb() { return FParts.Thumb; }
  // The settings of the left, right or extra button.
  const TZWDeScrollbarPart& ButtonOf(TZWDeScrollerHitPart button) const;

  void Assign(const TZWDeCustomControlScrollbar& source);

  // The sizes and rectangles of the parts when the scroll bar fills `bar`. Hidden parts are empty.
  int GetButtonSize(const TRect& bar) const;
  TRect GetButtonRect(const TRect& bar, TZWDeScrollerHitPart button) const;
  TRect GetBackRect(const TRect& bar) const;
  int GetThumbSize(const TRect& bar) const;
  TRect GetThumbRect(const TRect& bar) const;
  int GetDefaultThumbSize(const TRect& bar, int page) const;
  // The pixel at which the thumb begins on `track` for a position.
  int GetPositionPos(const TRect& track, int pos) const;
  // Half the difference in length between a thumb of fixed length and a proportional one.
  int GetThumbOffset(const TRect& bar) const;

  // Along returns the extent of a rectangle in the direction of the bar. Cut limits a rectangle to
  // such an extent.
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

  // The current colours of the parts, which depend on the state of the mouse.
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

// A guard that holds a batch of the scroll bar open.
using TScrollbarUpdate =
    THold<TZWDeCustomControlScrollbar, &TZWDeCustomControlScrollbar::BeginUpdate,
          &TZWDeCustomControlScrollbar::EndUpdate>;

}  // namespace orv
