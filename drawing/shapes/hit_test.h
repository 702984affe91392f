// What lies under a point: as a shape tells it of itself, and as a surface tells it of everything.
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
  int PartIndex = -1;  // of the point or free control
  int SubIndex = -1;   // of the point's handle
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
