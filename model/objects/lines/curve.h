// A curve through points, whose handles determine its shape, and a freehand line.
#pragma once

#include "model/objects/lines/poly_line.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelCustomPolyBezier : public TzelCustomPolyLine {
 public:
  // Returns the bounding box of the curve. It does not include the handles.
  TRectF GetBounds() const override { return Flattened().Bounds; }
  void Resize(float width, float height) override;
  TZWDePoint* ApproxInsert(TPointF p, float fuzz) override;

  bool PointOnShape(TPointF p, float fuzz, bool editing) const override;
  bool InRect(const TRectF& r) const override;
  // Finds a visible handle. Only the handles of the selected points, and the neighbouring ones that
  // point towards them, are visible.
  TPointControlHit PointControlAt(TPointF p, float fuzz, bool selected) const override;

  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;
  void DrawSelection(QPainter& canvas, double x, double y, const TZWDeDragPoint& drag,
                     const TZWDeSelectionData& data, double zoom) override;

 protected:
  ~TzelCustomPolyBezier() override = default;

  void PointAdded(TZWDePoint&) override { FFlattened.reset(); }
  void PointRemoved(TZWDePoint&) override { FFlattened.reset(); }
  void PointChanged(TZWDePoint&) override { FFlattened.reset(); }
  void UpdateRegion() override { FFlattened.reset(); }
  TRectF CalculateExtent() const override;

 private:
  struct TFlattened {
    bool IsClosed = false;
    TDPointArray Points;
    std::vector<size_t> SegmentEnds;  // indexes into the points
    TRectF Bounds;
  };

  // Returns the curve as straight segments. They are calculated on demand, so they are also correct
  // during a batch.
  const TFlattened& Flattened() const;
  // The indexes of the points through which the curve runs. A closed curve has its first one again
  // at the end.
  std::vector<int> Route() const;
  std::vector<TPointControlHit> ShownHandles() const;

  mutable std::optional<TFlattened> FFlattened;
};

class ZELOBJECTSDB_EXPORT TzelPolyBezier : public TzelCustomPolyBezier {
 public:
  static const TZWDeShapeClass kClass;

  const TPropertyTable& Published() const override;

 protected:
  ~TzelPolyBezier() override = default;

  void LoadOwnKeys(pugi::xml_node node) override;
  void SaveOwnKeys(pugi::xml_node node) const override;
};

class ZELOBJECTSDB_EXPORT TzelFreeLine : public TzelCustomPolyBezier {
 public:
  static const TZWDeShapeClass kClass;

  // The maximum distance in screen pixels between the simplified line that Refine creates and the
  // line that the user has drawn.
  float Precision = 3;

  bool GetIsClosed() const override { return HasBrush(); }
  bool DefaultClosed() const override { return true; }
  bool IsClosedStored() const override { return false; }
  TZWShapeType GetShapeType() const override { return TZWShapeType::zwtyFreeHand; }
  // Removes the points that the line does not need.
  void Refine(double zoom) override;

  const TPropertyTable& Published() const override;

 protected:
  ~TzelFreeLine() override = default;

  void SaveOwnKeys(pugi::xml_node node) const override;
};

}  // namespace orv
