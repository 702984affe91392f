// What a shape needs to draw its selection marks: their colours, and which of its handles is being
// dragged.
#pragma once

#include "drawing/geometry/points.h"
#include "drawing/styles/shape_pen.h"

namespace orv {

enum class TZWDeSelectionType { zwdsHottrack, zwdsSelected, zwdsMoving, zwdsSizing };

// The look of a selection. Whatever has the colour clNone is not drawn.
struct TZWDeSelectionData {
  TColor LineColor = clNone;
  TPenStyle LineStyle = TPenStyle::psSolid;
  TPenMode LineMode = TPenMode::pmCopy;
  TColor CtrlInColor = clNone;
  TColor CtrlOutColor = clNone;
  TColor PointInColor = clNone;
  TColor PointOutColor = clNone;
  TColor RefPointColor = clNone;
  int PointSize = 0;  // in pixels
  TZWDeSelectionType SelectionType = TZWDeSelectionType::zwdsSelected;
};

enum class TZWDePointType { zwptNone, zwptPoint, zwptPointControl, zwptControl };

struct TZWDeDragPoint {
  int PartIndex = -1;
  int SubIndex = -1;
  TZWDePointType PointType = TZWDePointType::zwptNone;
  TPointF Offset;  // how far it is dragged, in internal units
};

}  // namespace orv
