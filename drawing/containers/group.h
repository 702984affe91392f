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

  // About what the group was turned last, from the corner of the bounds that it got, and their
  // size. As long as they have that size it turns about the same point again, so that it can be
  // turned back: the middle of the bounds is another one then.
  TPointF FTurnCenter;
  TPointF FTurnedSize;
};

}  // namespace orv
