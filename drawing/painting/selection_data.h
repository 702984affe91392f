// The data for drawing the selection marks of a shape: their colours, and the handle that is being
// dragged.
#pragma once

#include "drawing/geometry/points.h"
#include "drawing/styles/shape_pen.h"

namespace orv {

enum class TZWDeSelectionType { zwdsHottrack, zwdsSelected, zwdsMoving, zwdsSizing };

// The appearance of a selection. Parts with the colour clNone are not drawn.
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
