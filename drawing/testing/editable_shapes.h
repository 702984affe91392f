// Sample shapes that react to the mouse like label objects, one of each kind that the editor knows.
#pragma once

#include "drawing/testing/sample_shapes.h"

namespace orv::testing {

// A box that stays a rectangle when a corner is dragged, and can be drawn from an empty one. It has
// a font and a gradient.
class TEditableBox : public TSampleBox {
 public:
  static const TZWDeShapeClass kClass;
  explicit TEditableBox(const TRectF& r = {});

  using TSampleBox::SetBounds;
  void SetBounds(float left, float top, float width, float height) override;
  const TPropertyTable& Published() const override;

 protected:
  ~TEditableBox() override = default;
  void PointChanged(TZWDePoint& point) override;

 private:
  void PlaceCorners(const TRectF& r);
};

// A box that keeps its proportions and is placed with a single click.
class TProportionalBox : public TEditableBox {
 public:
  static const TZWDeShapeClass kClass;
  explicit TProportionalBox(const TRectF& r = {});

  void Refine(double zoom) override;
  const TPropertyTable& Published() const override;

 protected:
  ~TProportionalBox() override = default;
};

// A curve whose points the user adds, removes and bends.
class TEditableCurve : public TSampleLine {
 public:
  static const TZWDeShapeClass kClass;
  explicit TEditableCurve(std::span<const TPointF> points = {});

  TZWDePoint* ApproxInsert(TPointF p, float fuzz) override;
  TPointControlHit PointControlAt(TPointF p, float fuzz, bool selected) const override;
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;
  void DrawSelection(QPainter& canvas, double x, double y, const TZWDeDragPoint& drag,
                     const TZWDeSelectionData& data, double zoom) override;
  const TPropertyTable& Published() const override;

 protected:
  ~TEditableCurve() override = default;
  TRectF CalculateExtent() const override;

 private:
  // The path through the points, while one of them or a curve handle may be dragged.
  QPainterPath Path(const TZWDeDragPoint& drag) const;
};

// A line that is drawn freehand with the mouse button held.
class TFreeHandLine : public TEditableCurve {
 public:
  static const TZWDeShapeClass kClass;

  TZWShapeType GetShapeType() const override { return TZWShapeType::zwtyFreeHand; }
  const TPropertyTable& Published() const override;

 protected:
  ~TFreeHandLine() override = default;
};

// Starts the drawing library with all sample shapes registered, for as long as it lives.
class TSampleRegistration {
 public:
  TSampleRegistration();
  TSampleRegistration(const TSampleRegistration&) = delete;
  TSampleRegistration& operator=(const TSampleRegistration&) = delete;
  ~TSampleRegistration();
};

}  // namespace orv::testing
