// The kinds of border that controls have, and their width.
#pragma once

#include "common/set.h"

namespace orv {

enum class TZWDeBorder {
  zwdcbNone,
  zwdcb3DRaised,
  zwdcb3DLowered,
  zwdcbRaised,
  zwdcbLowered,
  zwdcbBumped,
  zwdcbEtched,
  zwdcbMacLowered,
  zwdcbMacRaised,
  zwdcbMetal,
  zwdcbSoftLowered,
  zwdcbSoftRaised,
  zwdcbColor,
  zwdcbFlat,
  zwdcbFlatBold,
  // The rounded borders are only for the drawing functions: a control's own border can be at most
  // zwdcbFlatBold.
  zwdcbFlatRounded,
  zwdcbFlatBoldRounded
};

enum class TZWDeBorderEdge { zwdbeLeft, zwdbeRight, zwdbeTop, zwdbeBottom };
using TZWDeBorderEdges = TSet<TZWDeBorderEdge>;

inline constexpr TZWDeBorderEdges kAllEdges{TZWDeBorderEdge::zwdbeLeft, TZWDeBorderEdge::zwdbeRight,
                                            TZWDeBorderEdge::zwdbeTop,
                                            TZWDeBorderEdge::zwdbeBottom};

// The width of a border in pixels.
constexpr int WidthOf(TZWDeBorder border) {
  switch (border) {
    case TZWDeBorder::zwdcbNone:
      return 0;
    case TZWDeBorder::zwdcbRaised:
    case TZWDeBorder::zwdcbLowered:
    case TZWDeBorder::zwdcbColor:
    case TZWDeBorder::zwdcbFlat:
      return 1;
    default:
      return 2;
  }
}

}  // namespace orv
