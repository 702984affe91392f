// Where a shape lies and what can be done about it: its bounds, moving, sizing and turning it, and
// what of it lies under a point. Lengths are internal units, but millimetres where it says so.
#pragma once

#include "drawing/geometry/rotation.h"
#include "drawing/shapes/hit_test.h"
#include "drawing/shapes/shape_points.h"

namespace orv {

// A place on the box around a shape.
enum class TZWDeShapeRefPos {
  zwrpBottomLeft,
  zwrpMidLeft,
  zwrpTopLeft,
  zwrpTopMid,
  zwrpTopRight,
  zwrpMidRight,
  zwrpBottomRight,
  zwrpBottomMid,
  zwrpMidMid
};

class ORVDRAWENGR_EXPORT TShapeGeometry : public TShapePoints {
 public:
  // The box around the points, empty without any. It does not turn with the shape.
  virtual TRectF GetBounds() const;
  // The box around the turned bounds.
  virtual TRectF GetRotatedBounds() const;
  // Those of a new shape that the user places with one click.
  virtual TRectF GetDefaultBounds() const { return {}; }
  virtual void RecalculateBounds(bool /*force*/) {}

  // In millimetres. Setting one moves the shape.
  virtual float GetLeft() const;
  virtual float GetTop() const;
  virtual float GetRight() const;
  virtual float GetBottom() const;
  virtual void SetLeft(float mm);
  virtual void SetTop(float mm);
  virtual void SetRight(float mm);
  virtual void SetBottom(float mm);

  // Reports one action and one change to the owners. The caller records them for undo.
  virtual void MoveBy(float x, float y);
  // Moves what belongs to the shape's position too. All that a shape moves by itself goes this way.
  void MoveByWithRef(float x, float y);
  void MoveTo(float x, float y);
  // From the top left corner. A negative length stays as it is.
  virtual void Resize(float width, float height);
  void ResizeBy(float width, float height);
  // A negative width reaches to the left of `left`; but a negative height moves the shape down.
  virtual void SetBounds(float left, float top, float width, float height);
  void SetBounds(const TRectF& r);
  virtual void SnapBounds(float left, float top, float width, float height);
  void SnapBounds(const TRectF& r);
  // Adjusts a box that the user draws to one that the shape can have.
  virtual void ArrangeBoundsRect(TRectF& r) const { r = r.Normalized(); }

  // Moves the shape so that the named place of its turned box comes to lie at the point.
  virtual void SetPosition(TZWDeShapeRefPos place, float x, float y);
  virtual void SetMMPosition(TZWDeShapeRefPos place, float x, float y);

  // A point that belongs to the shape and may lie anywhere.
  TPointF RefPoint() const { return FRefPoint; }
  virtual void SetRefPoint(TPointF value) { FRefPoint = value; }
  virtual void UpdateRefPoint() { FRefPoint = GetBounds().TopLeft(); }
  virtual void SetPositionAgainstRefPoint();
  // Pop moves the shape back to where its reference point was at the last push.
  void PositionPush() { FRefPointPushed = FRefPoint; }
  void PositionPop();

  // In degrees, from 0 up to below 360 with two decimals.
  float Rotation() const { return FRotation; }
  virtual void SetRotation(float value);
  // The angle of the shape within its bounds: 0 where the bounds themselves follow the rotation.
  virtual float BoundsAngle() const { return FRotation; }
  TZWDeRotationCenter RotationCenter() const { return FRotationCenter; }
  virtual void SetRotationCenter(TZWDeRotationCenter value);
  TPointF RotationPoint() const;
  virtual TPointF GetGravityCenter() const { return GetBounds().Center(); }
  // Turns the shape further, about a point of the page, and moves it.
  virtual void RotateAroundPoint(double angle, TPointF center, TPointF translation);

  // Whether the shape is hit there. `fuzz` is how far beside it still counts.
  virtual bool PointOnShape(TPointF p, float fuzz, bool editing) const;
  virtual int PointAt(TPointF p, float fuzz) const;
  virtual bool IsOnLine(TPointF p) const;
  // Whether a point or a line of the outline touches the rectangle, which it doesn't when the shape
  // encloses it.
  virtual bool InRect(const TRectF& r) const;
  virtual TZWDeShapeHit HitTest(TPointF p, float fuzz, float pointSize, bool selected,
                                bool editing) const;
  virtual Qt::CursorShape GetCursor(const TZWDeHitTest& hit) const;

 protected:
  using TShapePoints::TShapePoints;

  void AssignRefPoints(const TShapeGeometry& source) {
    FRefPoint = source.FRefPoint;
    FRefPointPushed = source.FRefPointPushed;
  }
  void StoreRotation(float value) { FRotation = value; }
  void StoreRotationCenter(TZWDeRotationCenter value) { FRotationCenter = value; }
  // With the sign of the value, and less than a whole turn.
  static float SignedRotation(float value);
  // What the shape shows lies within its bounds and its free handles, grown by this.
  virtual float OutlineMargin() const { return 0; }
  TRectF CalculateExtent() const override;

  // Runs before the shape moves by itself.
  virtual void DoBeforeMove(float /*x*/, float /*y*/) {}

 private:
  template <typename F>
  void ChangePoints(F position);
  void MoveEdge(float TRectF::*edge, float mm, const QString& name);

  TPointF FRefPoint;
  TPointF FRefPointPushed;
  float FRotation = 0;
  TZWDeRotationCenter FRotationCenter = TZWDeRotationCenter::zwdroPtGravity;
};

}  // namespace orv
