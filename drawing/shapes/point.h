// One point of a shape's outline, with up to two handles that bend the lines at it.
#pragma once

#include <memory>

#include "drawing/shapes/shape_part.h"

namespace orv {

class TZWDePoint;

// A curve handle. Its position is relative to its point.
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

  // Moves the point and reports the change, but neither records it for undo nor lets the shape
  // adjust it.
  void SetPosition2(float x, float y);

  // The two curve handles, null for none. The first bends the incoming line, the second the
  // outgoing one.
  TZWDePointControl* Control_1() const { return FControl1.get(); }
  TZWDePointControl* Control_2() const { return FControl2.get(); }
  // Replaces the existing handle. SetControl_1 records the change for undo, SetControl_2 does not.
  void SetControl_1(ControlPtr control);
  void SetControl_2(ControlPtr control);
  // Removes the handle and returns it. Null for a handle that doesn't belong to this point.
  ControlPtr RemoveControl(const TZWDePointControl* control);
  void ClearControls();
  // The index of the handle that lies at `p`, 0 or 1, and -1 for none.
  int ControlAt(TPointF p, float fuzz) const;

  // How far the point was last dragged on the page. The editor sets this before it moves the point.
  float dx = 0;
  float dy = 0;

 private:
  friend class TZWDePointControl;
  void Attach(ControlPtr& place, ControlPtr control);

  ControlPtr FControl1;
  ControlPtr FControl2;
};

// A free handle of a shape: it has a position of its own and doesn't belong to a point of the
// outline.
class ORVDRAWENGR_EXPORT TZWDeControl : public TShapePart<TZWDeControl> {
 public:
  TZWDeControl() = default;
  explicit TZWDeControl(TPointF value) : TShapePart(value) {}
};

}  // namespace orv
