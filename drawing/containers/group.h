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
  TPointF TurnCenter() const;
  // After the members have turned.
  void KeepTurnCenter(TPointF center);

  // The centre of the last turn, relative to the corner of the bounds after it, and the size of
  // those bounds. While they keep that size, the group turns about the same point again, so that
  // turning back restores it: the centre of the new bounds lies elsewhere.
  TPointF FTurnCenter;
  TPointF FTurnedSize;
};

}  // namespace orv
