// One point of a shape's outline, with up to two handles that bend the lines at it.
#pragma once

#include <memory>

#include "drawing/shapes/shape_part.h"

namespace orv {

class TZWDePoint;

// A handle. Its position is the offset from its point.
class ORVDRAWENGR_EXPORT TZWDePointControl : public TPartPosition<TZWDePointControl> {
 public:
  TZWDePointControl() = default;
  explicit TZWDePointControl(TPointF value) : TPartPosition(value) {}

  void SetPosition(float x, float y);

 private:
  friend class TPartPosition<TZWDePointControl>;
  friend class TZWDePoint;
  void TellChange();

  TZWDePoint* FOwner = nullptr;
};

class ORVDRAWENGR_EXPORT TZWDePoint : public TShapePart<TZWDePoint> {
 public:
  using ControlPtr = std::unique_ptr<TZWDePointControl>;

  TZWDePoint() = default;
  explicit TZWDePoint(TPointF value) : TShapePart(value) {}

  // Only reports the change, without an action and without asking the shape.
  void SetPosition2(float x, float y);

  // Null for none. The first bends the line that comes in, the second the one that leaves.
  TZWDePointControl* Control_1() const { return FControl1.get(); }
  TZWDePointControl* Control_2() const { return FControl2.get(); }
  // Each takes the place of the handle that is there. Only the first is an action that is undone.
  void SetControl_1(ControlPtr control);
  void SetControl_2(ControlPtr control);
  // Gives the handle back, null when it is none of this point's.
  ControlPtr RemoveControl(const TZWDePointControl* control);
  void ClearControls();
  // 0 or 1 for the handle that lies there, -1 for none.
  int ControlAt(TPointF p, float fuzz) const;

  // How far it was dragged last, for the shape.
  float dx = 0;
  float dy = 0;

 private:
  friend class TZWDePointControl;
  void Attach(ControlPtr& place, ControlPtr control);

  ControlPtr FControl1;
  ControlPtr FControl2;
};

// A handle of a shape that has a position of its own, beside the points of the outline.
class ORVDRAWENGR_EXPORT TZWDeControl : public TShapePart<TZWDeControl> {
 public:
  TZWDeControl() = default;
  explicit TZWDeControl(TPointF value) : TShapePart(value) {}
};

}  // namespace orv
