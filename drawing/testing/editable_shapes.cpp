#include "drawing/testing/editable_shapes.h"

#include <QPainterPath>

#include "drawing/geometry/lines.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/start.h"

namespace orv::testing {

using enum TZWDeShapeStyle;

namespace {

template <typename T>
ShapePtr Make() {
  return MakeShape<T>();
}

QTransform OntoCanvas(double x, double y, double zoom) {
  return QTransform::fromTranslate(x, y).scale(zoom, zoom);
}

}  // namespace

const TZWDeShapeClass TEditableBox::kClass{"TEditableBox", Make<TEditableBox>};
const TZWDeShapeClass TProportionalBox::kClass{"TProportionalBox", Make<TProportionalBox>};
const TZWDeShapeClass TEditableCurve::kClass{"TEditableCurve", Make<TEditableCurve>};
const TZWDeShapeClass TFreeHandLine::kClass{"TFreeHandLine", Make<TFreeHandLine>};

TEditableBox::TEditableBox(const TRectF& r) {
  SetShapeStyle(ShapeStyle() + TZWDeShapeStyles{zwssUsesFont, zwssUsesGradient});
  const TPointUpdate update(*this);
  for (const TPointF corner : r.RectToArray()) Add(corner.x, corner.y);
}

void TEditableBox::PlaceCorners(const TRectF& r) {
  const TShapeUpdate update(*this);
  const TPointUpdate points(*this);
  int index = 0;
  for (const TPointF corner : r.Normalized().RectToArray())
    GetPoint(index++)->SetPosition2(corner.x, corner.y);
}

void TEditableBox::SetBounds(float left, float top, float width, float height) {
  PlaceCorners({left, top, left + width, top + height});
}

void TEditableBox::PointChanged(TZWDePoint& point) {
  if (InPointUpdate()) return;
  const TPointF drag(point.dx, point.dy);
  const TPointF corner = point.GetValue() - drag + TZWDeUtils::TurnedIntoShape(drag, Rotation());
  PlaceCorners(TRectF::At(corner).United(GetPointValue((point.Index() + 2) % 4)));
}

const TPropertyTable& TEditableBox::Published() const {
  using T = TEditableBox;
  static constexpr TPublishedProperty kProperties[] = {
      kGradientProperty, kPictureStyleProperty, Publish<&T::GetLeft, &T::SetLeft>("Left", "Single"),
      Publish<&T::GetBottom, &T::SetBottom>("Bottom", "Single")};
  static const TPropertyTable kTable{"TEditableBox", kProperties, &TSampleBox::Published()};
  return kTable;
}

TProportionalBox::TProportionalBox(const TRectF& r) : TEditableBox(r) {
  SetShapeStyle(ShapeStyle() + TZWDeShapeStyles{zwssProportionnalResize, zwssSingleClickCreation});
}

void TProportionalBox::Refine(double /*zoom*/) {
  const TRectF r = GetBounds();
  if (r.IsEmpty()) SetBounds(r.Left, r.Top, 40, 20);
}

const TPropertyTable& TProportionalBox::Published() const {
  static const TPropertyTable kTable{"TProportionalBox", {}, &TEditableBox::Published()};
  return kTable;
}

TEditableCurve::TEditableCurve(std::span<const TPointF> points) : TSampleLine(points) {
  SetShapeStyle(ShapeStyle() +
                TZWDeShapeStyles{zwssAcceptsPoint, zwssCanRemovePoint, zwssUsesControls});
}

TZWDePoint* TEditableCurve::ApproxInsert(TPointF p, float fuzz) {
  for (int i = 1; i < GetPointCount(); ++i) {
    if (TZWDeUtils::NearLine(p, GetPointValue(i - 1), GetPointValue(i), fuzz))
      return Insert(i, std::make_unique<TZWDePoint>(p));
  }
  return nullptr;
}

TPointControlHit TEditableCurve::PointControlAt(TPointF p, float fuzz, bool /*selected*/) const {
  for (int i = 0; i < GetPointCount(); ++i) {
    if (const int handle = GetPoint(i)->ControlAt(p, fuzz); handle >= 0) return {i, handle};
  }
  return {};
}

QPainterPath TEditableCurve::Path(const TZWDeDragPoint& drag) const {
  const auto at = [&](int index, int handle) {
    const TZWDePoint& point = *GetPoint(index);
    const TZWDePointControl* const control = handle == 0 ? point.Control_1() : point.Control_2();
    const bool isDragged =
        index == drag.PartIndex && (drag.SubIndex < 0 || drag.SubIndex == handle);
    return (point.GetValue() + (handle >= 0 && control ? control->GetValue() : TPointF()) +
            (isDragged ? drag.Offset : TPointF()))
        .ToQt();
  };
  QPainterPath path;
  for (int i = 0; i < GetPointCount(); ++i)
    i == 0 ? path.moveTo(at(0, -1)) : path.cubicTo(at(i - 1, 1), at(i, 0), at(i, -1));
  return path;
}

TRectF TEditableCurve::CalculateExtent() const {
  const QRectF r = Path({}).controlPointRect();
  return TSampleLine::CalculateExtent().United(
      TRectF(r.left(), r.top(), r.right(), r.bottom()).Grown(OutlineMargin() + 1));
}

void TEditableCurve::Paint(QPainter& canvas, double x, double y, double zoom, int /*rotation*/,
                           const TzelDeviceCapsInfo* /*device*/) {
  canvas.strokePath(OntoCanvas(x, y, zoom).map(Path({})), Pen().ToQPen(zoom));
}

void TEditableCurve::DrawSelection(QPainter& canvas, double x, double y, const TZWDeDragPoint& drag,
                                   const TZWDeSelectionData& data, double zoom) {
  canvas.strokePath(OntoCanvas(x, y, zoom).map(Path(drag)),
                    ThinPen(data.LineColor, data.LineStyle));
  const auto mark = [&](TPointF p, TColor fill, TColor outline) {
    const TPoint center = TZWDeUtils::Point({x + p.x * zoom, y + p.y * zoom});
    DrawPoint(canvas, TRect::At(center).Grown(data.PointSize / 2), fill, outline);
  };
  for (int i = 0; i < GetPointCount(); ++i) {
    const TZWDePoint& point = *GetPoint(i);
    for (const TZWDePointControl* const handle : {point.Control_1(), point.Control_2()}) {
      if (handle) mark(point.GetValue() + handle->GetValue(), data.CtrlInColor, data.CtrlOutColor);
    }
    mark(point.GetValue(), data.PointInColor, data.PointOutColor);
  }
}

const TPropertyTable& TEditableCurve::Published() const {
  static const TPropertyTable kTable{"TEditableCurve", {}, &TSampleLine::Published()};
  return kTable;
}

const TPropertyTable& TFreeHandLine::Published() const {
  static const TPropertyTable kTable{"TFreeHandLine", {}, &TEditableCurve::Published()};
  return kTable;
}

TSampleRegistration::TSampleRegistration() {
  StartDrawing();
  for (const TZWDeShapeClass& shapeClass : kSampleClasses) TZWDeRegister::RegisterShape(shapeClass);
  for (const auto* const shapeClass : {&TEditableBox::kClass, &TProportionalBox::kClass,
                                       &TEditableCurve::kClass, &TFreeHandLine::kClass})
    TZWDeRegister::RegisterShape(*shapeClass);
}

TSampleRegistration::~TSampleRegistration() {
  StopDrawing();
}

}  // namespace orv::testing
