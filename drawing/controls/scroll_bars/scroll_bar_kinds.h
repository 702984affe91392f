// The choices that the look of a scroll bar consists of, and the names of its parts.
#pragma once

namespace orv {

enum class TZWDeScrollbarKind { zwdskHorizontal, zwdskVertical };

// Where the buttons are: at both ends, both at the start, or both at the end.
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

// What decorates the thumb.
enum class TZWDeScrollThumbline {
  zwtlNone,
  zwtlLowered,
  zwtlRised,
  zwtlDots,
  zwtlDash,
  zwtlWideDash
};

// On a vertical bar left stands for top. The spares are the track before and after the thumb.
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
