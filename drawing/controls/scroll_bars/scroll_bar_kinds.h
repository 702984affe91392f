// The enumerations for the look of a scroll bar and for its parts.
#pragma once

namespace orv {

enum class TZWDeScrollbarKind { zwdskHorizontal, zwdskVertical };

// The position of the buttons: one at each end, both at the start, or both at the end.
enum class TZWDeScrollButtonLayout { zwdsbDefault, zwdsbLeftTop, zwdsbRightBottom };

enum class TZWDeScrollbarStyle {
  zwssDefault,
  zwssDefaultEx,
  zwssFlat,
  zwssFlatEx,
  zwssFlatHover,
  zwssOffice12,
  zwssOffice2k,
  zwssMetal,
  zwssXP,
  zwssXP2,
  zwss3D,
  zwss3DX,
  zwssNew,
  zwssNewX,
  zwssMac,
  zwssSports
};

// The decoration of the thumb.
enum class TZWDeScrollThumbline {
  zwtlNone,
  zwtlLowered,
  zwtlRised,
  zwtlDots,
  zwtlDash,
  zwtlWideDash
};

// The parts of a scroll bar. On a vertical one, "left" means top and "right" means bottom. The
// spares are the track before and after the thumb.
enum class TZWDeScrollerHitPart {
  zwspNone,
  zwspLeftSpare,
  zwspRightSpare,
  zwspThumb,
  zwspExtraButton,
  zwspLeftButton,
  zwspRightButton
};
constexpr bool IsSpare(TZWDeScrollerHitPart part) {
  return part == TZWDeScrollerHitPart::zwspLeftSpare ||
         part == TZWDeScrollerHitPart::zwspRightSpare;
}

}  // namespace orv
