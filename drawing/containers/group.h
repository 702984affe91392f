// A group: shapes that are moved, sized and turned together but remain separate objects.
#pragma once

#include "drawing/containers/container.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeGroup : public TZWDeContainer {
 public:
  static const TZWDeShapeClass kClass;

  // Turns the members by `value` degrees, even when it equals the current Rotation.
  void SetRotation(float value) override;
  float BoundsAngle() const override { return 0; }
  void MoveBy(float x, float y) override;
  void RotateAroundPoint(double angle, TPointF center, TPointF translation) override;
  bool PointOnShape(TPointF p, float fuzz, bool editing) const override;

  const TPropertyTable& Published() const override;

 protected:
  ~TZWDeGroup() override = default;

 private:
  TPointF TurnCenter() const;
  // Recalculates the bounds after a turn and stores its centre relative to them.
  void KeepTurnCenter(TPointF center);

  // The centre of the last rotation, relative to the top left corner of the bounds after it, and
  // the size of these bounds. As long as the size stays the same, the group rotates about this
  // point again, so that rotating back restores it. The centre of the new bounds would be another
  // point.
  TPointF FTurnCenter;
  TPointF FTurnedSize;
};

}  // namespace orv
