#include "plugins/tools/label_import/commands/placement.h"

#include "drawing/geometry/angles.h"
#include "drawing/geometry/convert.h"
#include "drawing/geometry/rotation.h"
#include "drawing/shapes/shape_guards.h"

namespace orv {

using namespace TZWDeUtils;

void TurnAndPlace(TZWDeShapeBase& shape, TPointF anchor, const TObjectHead& head,
                  const TJustification& justification) {
  const TPointF fromCorner = MMToInternalUnits(anchor) - shape.GetBounds().TopLeft();
  shape.SetRotation(static_cast<float>(head.Rotation));
  const TPointF turned = RotatePoint(shape.GetBounds().TopLeft() + fromCorner, shape.Rotation(),
                                     shape.RotationPoint());
  const TPointF target =
      PointOnLine(head.Position, shape.Rotation(), justification.Share() * justification.Width);
  const TPointF shift = MMToInternalUnits(target) - turned;
  const TShapeUpdate update(shape);
  shape.MoveByWithRef(shift.x, shift.y);
}

}  // namespace orv
