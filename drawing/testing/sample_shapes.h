// Simple shapes to test and measure with: a rectangle, an ellipse and a line of points.
#pragma once

#include "common/testing/print_qt.h"
#include "drawing/containers/container.h"
#include "drawing/geometry/convert.h"
#include "drawing/geometry/polygons.h"
#include "drawing/painting/marks.h"
#include "drawing/painting/painter_state.h"
#include "drawing/painting/smoothing.h"
#include "drawing/shapes/look_properties.h"
#include "drawing/shapes/shape.h"

namespace orv::testing {

// The base class of the sample shapes. It stores its points in XML and draws marks when it is
// selected.
class TSampleShape : public TZWDeShape {
 public:
  void SaveToXML(pugi::xml_node node) const override {
    TZWDeShape::SaveToXML(node);
    SaveBoundsToXML(node);
  }
  void LoadFromXML(pugi::xml_node node, bool keepID) override {
    TZWDeShape::LoadFromXML(node, keepID);
    LoadBoundsFromXML(node);
  }
  void DrawSelection(QPainter& canvas, double x, double y, const TZWDeDragPoint& drag,
                     const TZWDeSelectionData& data, double zoom) override {
    const TPainterState state(canvas);
    SetRotationMatrix(canvas, Rotation(), x, y, zoom);
    DrawSelectedBox(canvas, GetBounds(), x, y, zoom, drag, data);
  }

 protected:
  ~TSampleShape() override = default;
};

class TSampleBox : public TSampleShape {
 public:
  explicit TSampleBox(TRectF r = {}) {
    using enum TZWDeShapeStyle;
    SetShapeStyle(ShapeStyle() + TZWDeShapeStyles{zwssUsesBrush, zwssUsesPicture, zwssCanRotate});
    if (r == TRectF()) return;
    for (const TPointF corner : r.RectToArray()) Add(corner.x, corner.y);
  }

  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override {
    const TPainterState state(canvas);
    SetRotationMatrix(canvas, Rotation() + rotation, x, y, zoom);
    TRectF box = GetBounds();
    box.Zoom(zoom);
    const TRect r = TZWDeUtils::Rect(box.Moved(static_cast<float>(x), static_cast<float>(y)));
    if (HasPicture()) DrawPicture(canvas, r, zoom, device, false);
    canvas.setPen(HasPen() ? Pen().ToQPen(zoom) : QPen(Qt::NoPen));
    canvas.setBrush(HasBrush() ? Brush().ToQBrush() : QBrush());
    DrawOutline(canvas, r.ToQt(), device);
  }

  const TPropertyTable& Published() const override {
    static constexpr TPublishedProperty kProperties[] = {kBrushProperty, kPenProperty};
    static constexpr TPropertyTable kTable{"TSampleBox", kProperties};
    return kTable;
  }

 protected:
  ~TSampleBox() override = default;
  virtual void DrawOutline(QPainter& canvas, const QRect& r, const TzelDeviceCapsInfo* device) {
    const TSmoothing smoothing(canvas, device, TSmoothing::TEdges::Upright);
    canvas.drawRect(r);
  }
};

class TSampleEllipse : public TSampleBox {
 public:
  using TSampleBox::TSampleBox;
  const TPropertyTable& Published() const override {
    static constexpr TPropertyTable kTable{"TSampleEllipse", {}};
    return kTable;
  }

 protected:
  ~TSampleEllipse() override = default;
  void DrawOutline(QPainter& canvas, const QRect& r, const TzelDeviceCapsInfo* device) override {
    const TSmoothing smoothing(canvas, device);
    canvas.drawEllipse(r);
  }
};

class TSampleLine : public TSampleShape {
 public:
  explicit TSampleLine(std::span<const TPointF> points = {}) {
    SetShapeStyle(ShapeStyle() + TZWDeShapeStyle::zwssUsesPointControls);
    for (const TPointF p : points) Add(p.x, p.y);
  }

  void Paint(QPainter& canvas, double x, double y, double zoom, int,
             const TzelDeviceCapsInfo* device) override {
    if (!HasPen()) return;
    canvas.setPen(Pen().ToQPen(zoom));
    QPolygonF line = TZWDeUtils::ToQt(GetPointArray());
    for (QPointF& p : line) p = p * zoom + QPointF(x, y);
    const TSmoothing smoothing(canvas, device);
    canvas.drawPolyline(line);
  }
  bool PointOnShape(TPointF p, float, bool) const override { return IsOnLine(p); }
  TZWShapeType GetShapeType() const override { return TZWShapeType::zwtyPolyPoints; }

  const TPropertyTable& Published() const override {
    static constexpr TPropertyTable kTable{"TSampleLine", {&kPenProperty, 1}};
    return kTable;
  }

 protected:
  ~TSampleLine() override = default;
};

inline const TZWDeShapeClass kSampleClasses[] = {
    {"TSampleBox", [] { return ShapePtr(MakeShape<TSampleBox>()); }},
    {"TSampleEllipse", [] { return ShapePtr(MakeShape<TSampleEllipse>()); }},
    {"TSampleLine", [] { return ShapePtr(MakeShape<TSampleLine>()); }},
};

// Makes a shape and puts it into the container.
template <typename T, typename... Arguments>
T& Put(TZWDeContainer& container, Arguments&&... arguments) {
  auto shape = MakeShape<T>(std::forward<Arguments>(arguments)...);
  T& added = *shape;
  container.Add(std::move(shape));
  return added;
}

}  // namespace orv::testing
