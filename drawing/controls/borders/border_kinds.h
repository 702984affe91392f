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
  // The rounded ones are for drawing only: a control's own border ends with zwdcbFlatBold.
  zwdcbFlatRounded,
  zwdcbFlatBoldRounded
};

enum class TZWDeBorderEdge { zwdbeLeft, zwdbeRight, zwdbeTop, zwdbeBottom };
using TZWDeBorderEdges = TSet<TZWDeBorderEdge>;

inline constexpr TZWDeBorderEdges kAllEdges{TZWDeBorderEdge::zwdbeLeft, TZWDeBorderEdge::zwdbeRight,
                                            TZWDeBorderEdge::zwdbeTop,
                                            TZWDeBorderEdge::zwdbeBottom};

// In pixels.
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
