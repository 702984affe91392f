// The results of hit tests: the part of a shape at a point, and the shape or other object at a
// point of a surface.
#pragma once

#include "drawing/geometry/points.h"

namespace orv {

class TZWDeShapeBase;

enum class TZWDeShapePart {
  zwspNone,
  zwspShape,
  zwspBorder,
  zwspPoint,
  zwspControl,
  zwspPointControl
};

struct TZWDeShapeHit {
  TZWDeShapePart Part = TZWDeShapePart::zwspNone;
  int PartIndex = -1;  // the index of the point or free handle
  int SubIndex = -1;   // which handle of the point, 0 or 1
};

enum class TZWDeHitType {
  zwhtNone,
  zwhtGuide,
  zwhtLayer,
  zwhtRulerHorz,
  zwhtRulerVert,
  zwhtShape,
  zwhtPoint,
  zwhtControl,
  zwhtPointControl,
  zwhtOrientIcon
};

enum class TZWDeShapeHitState { zwhsNone, zwhsHot, zwhsSelected };

struct TZWDeHitTest {
  TPointF Test;
  TZWDeShapeBase* Shape = nullptr;
  TZWDeHitType HitType = TZWDeHitType::zwhtNone;
  TZWDeShapeHitState State = TZWDeShapeHitState::zwhsNone;
  int PartIndex = -1;
  int SubIndex = -1;
  TPointF Pt2;
};

}  // namespace orv
