// Shapes that are moved, sized and turned together and stay what they are.
#pragma once

#include "drawing/containers/container.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeGroup : public TZWDeContainer {
 public:
  static const TZWDeShapeClass kClass;

  // Turns the members by the value, also when it is the same as before.
  void SetRotation(float value) override;
  float BoundsAngle() const override { return 0; }
  void MoveBy(float x, float y) override;
  void RotateAroundPoint(double angle, TPointF center, TPointF translation) override;
  bool PointOnShape(TPointF p, float fuzz, bool editing) const override;

  const TPropertyTable& Published() const override;

 protected:
  ~TZWDeGroup() override = default;

 private:
  // About what the group was turned last, and the bounds that it got. Turning it back goes about
  // the same point, though the middle of the bounds may be another by then.
  TPointF FTurnCenter;
  TRectF FTurnedBounds;
};

}  // namespace orv
