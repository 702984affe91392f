// A shape's position and size: its bounds, moving, sizing and turning it, and hit tests. Lengths
// are in internal units unless a comment says millimetres.
#pragma once

#include "drawing/geometry/rotation.h"
#include "drawing/shapes/hit_test.h"
#include "drawing/shapes/shape_points.h"

namespace orv {

// A reference position on the bounding box of a shape.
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
  // The bounding box of the points, empty without any. It ignores the shape's rotation.
  virtual TRectF GetBounds() const;
  // The bounding box of the rotated shape.
  virtual TRectF GetRotatedBounds() const;
  // The bounds of a new shape that the user places with a single click.
  virtual TRectF GetDefaultBounds() const { return {}; }
  virtual void RecalculateBounds(bool /*force*/) {}

  // The edges of the bounds in millimetres. Setting one moves the shape and keeps its size.
  virtual float GetLeft() const;
  virtual float GetTop() const;
  virtual float GetRight() const;
  virtual float GetBottom() const;
  virtual void SetLeft(float mm);
  virtual void SetTop(float mm);
  virtual void SetRight(float mm);
  virtual void SetBottom(float mm);

  // Moves the shape. Reports one action and one change to the owners, but the caller has to call
  // NotifyUndo before.
  virtual void MoveBy(float x, float y);
  // Calls DoBeforeMove, then MoveBy, so that a class can move what depends on the shape's position.
  // SetPosition and the setters of the edges use this function.
  void MoveByWithRef(float x, float y);
  void MoveTo(float x, float y);
  // Resizes the shape and keeps its top left corner. A negative width or height leaves that one
  // unchanged.
  virtual void Resize(float width, float height);
  void ResizeBy(float width, float height);
  // A negative width extends the shape to the left of `left`, but a negative height moves it down
  // by that height.
  virtual void SetBounds(float left, float top, float width, float height);
  void SetBounds(const TRectF& r);
  virtual void SnapBounds(float left, float top, float width, float height);
  void SnapBounds(const TRectF& r);
  // Adjusts a rectangle that the user draws to one that the shape can have as its bounds.
  virtual void ArrangeBoundsRect(TRectF& r) const { r = r.Normalized(); }

  // Moves the shape so that the given place of its rotated bounding box lies at (x, y).
  // SetMMPosition takes millimetres and records the move for undo.
  virtual void SetPosition(TZWDeShapeRefPos place, float x, float y);
  virtual void SetMMPosition(TZWDeShapeRefPos place, float x, float y);

  // The reference point belongs to the shape but may lie anywhere on the page.
  TPointF RefPoint() const { return FRefPoint; }
  virtual void SetRefPoint(TPointF value) { FRefPoint = value; }
  virtual void UpdateRefPoint() { FRefPoint = GetBounds().TopLeft(); }
  virtual void SetPositionAgainstRefPoint();
  // PositionPush saves the reference point; PositionPop restores it and moves the shape there.
  void PositionPush() { FRefPointPushed = FRefPoint; }
  void PositionPop();

  // The rotation in degrees, at least 0 and less than 360, rounded to two decimals.
  float Rotation() const { return FRotation; }
  virtual void SetRotation(float value);
  // The rotation of the shape relative to its bounds: 0 for classes whose bounds follow the
  // rotation.
  virtual float BoundsAngle() const { return FRotation; }
  TZWDeRotationCenter RotationCenter() const { return FRotationCenter; }
  virtual void SetRotationCenter(TZWDeRotationCenter value);
  TPointF RotationPoint() const;
  virtual TPointF GetGravityCenter() const { return GetBounds().Center(); }
  // Rotates the shape by `angle` about a point of the page, then moves it by `translation`.
  virtual void RotateAroundPoint(double angle, TPointF center, TPointF translation);

  // Whether `p` hits the shape. `fuzz` is the distance at which it still counts as hit.
  virtual bool PointOnShape(TPointF p, float fuzz, bool editing) const;
  virtual int PointAt(TPointF p, float fuzz) const;
  virtual bool IsOnLine(TPointF p) const;
  // Whether a point or line of the outline touches the rectangle. A shape that encloses the
  // rectangle does not.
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
  // The angle rounded to two decimals and reduced to less than a full turn, with the sign of
  // `value`.
  static float SignedRotation(float value);
  // How far the shape paints outside its bounds and free handles.
  virtual float OutlineMargin() const { return 0; }
  TRectF CalculateExtent() const override;

  // Called before MoveByWithRef moves the shape.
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
