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

  // The centre of the last turn, relative to the corner of the bounds after it, and the size of
  // those bounds. While they keep that size, the group turns about the same point again, so that
  // turning back restores it: the centre of the new bounds lies elsewhere.
  TPointF FTurnCenter;
  TPointF FTurnedSize;
};

}  // namespace orv
