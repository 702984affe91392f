#include "model/objects/lines/curve.h"

#include <numeric>

#include "drawing/geometry/handle_square.h"
#include "drawing/shapes/look_properties.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/xml/xml_values.h"
#include "model/objects/lines/bezier.h"

namespace orv {
namespace {

constexpr int kIncoming = 0;
constexpr int kOutgoing = 1;

const TZWDePointControl* HandleOf(const TZWDePoint& point, int side) {
  return side == kIncoming ? point.Control_1() : point.Control_2();
}

// Positions of a curve's points and handles, including the movement of the one that is being
// dragged.
struct TCurveView {
  TPointF Point(int index) const {
    const bool isDragged = Drag.PointType == TZWDePointType::zwptPoint && Drag.PartIndex == index;
    return Shape.GetPointValue(index) + (isDragged ? Drag.Offset : TPointF());
  }
  // Returns the position of the point's handle, or of the point itself if it has no handle.
  TPointF Handle(int index, int side) const {
    const TZWDePointControl* const handle = HandleOf(*Shape.GetPoint(index), side);
    const bool isDragged = Drag.PointType == TZWDePointType::zwptPointControl &&
                           Drag.PartIndex == index && Drag.SubIndex == side;
    return Point(index) + (handle ? handle->GetValue() : TPointF()) +
           (isDragged ? Drag.Offset : TPointF());
  }
  TBezier Segment(int from, int to) const {
    return {Point(from), Handle(from, kOutgoing), Handle(to, kIncoming), Point(to)};
  }
  QPainterPath Path(std::span<const int> route, TPlacement place) const {
    QPainterPath path(place.Dot(Point(route.front())));
    for (size_t i = 1; i < route.size(); ++i) {
      const TBezier b = Segment(route[i - 1], route[i]);
      path.cubicTo(place.Dot(b.StartHandle), place.Dot(b.EndHandle), place.Dot(b.End));
    }
    return path;
  }

  const TZWDeShapeBase& Shape;
  TZWDeDragPoint Drag = {};
};

}  // namespace

std::vector<int> TzelCustomPolyBezier::Route() const {
  std::vector<int> route = line::DistinctIndexes(*this);
  if (GetIsClosed() && route.size() > 1) route.push_back(0);
  return route;
}

const TzelCustomPolyBezier::TFlattened& TzelCustomPolyBezier::Flattened() const {
  if (FFlattened && FFlattened->IsClosed == GetIsClosed()) return *FFlattened;
  TFlattened flat;
  flat.IsClosed = GetIsClosed();
  const std::vector<int> route = Route();
  if (!route.empty()) flat.Points.push_back(GetPointValue(0));
  for (size_t i = 1; i < route.size(); ++i) {
    const TDPointArray points = TCurveView{*this}.Segment(route[i - 1], route[i]).Flattened();
    flat.Points.insert(flat.Points.end(), points.begin() + 1, points.end());
    flat.SegmentEnds.push_back(flat.Points.size() - 1);
  }
  flat.Bounds = TZWDeUtils::Rect(flat.Points);
  return FFlattened.emplace(std::move(flat));
}

TRectF TzelCustomPolyBezier::CalculateExtent() const {
  // The extent includes the handles, because the user can click them.
  TRectF extent = TzelCustomPolyLine::CalculateExtent();
  const TCurveView view{*this};
  for (int i = 0; i < GetPointCount(); ++i)
    extent = extent.United(view.Handle(i, kIncoming)).United(view.Handle(i, kOutgoing));
  return extent;
}

void TzelCustomPolyBezier::Resize(float width, float height) {
  const TRectF r = GetBounds();
  const auto factor = [](float wanted, double length) {
    return length == 0 ? 1 : std::max(wanted, kSmallestLineSize) / length;
  };
  const double factorX = factor(width, r.Width());
  const double factorY = factor(height, r.Height());
  if (InPointUpdate() || (factorX == 1 && factorY == 1)) return;
  NotifyChanging();
  const TShapeAction action(*this, TZWDeAction::zwacSizing);
  TransformPoints(
      QTransform::fromTranslate(r.Left, r.Top).scale(factorX, factorY).translate(-r.Left, -r.Top));
}

TZWDePoint* TzelCustomPolyBezier::ApproxInsert(TPointF p, float fuzz) {
  const TFlattened& flat = Flattened();
  if (!line::IsNear(flat.Points, p, fuzz)) return nullptr;
  const size_t piece = line::SegmentNear(flat.Points, p, fuzz).value_or(0);
  const auto segment = std::ranges::upper_bound(flat.SegmentEnds, piece) - flat.SegmentEnds.begin();
  return line::InsertOnSegment(*this, static_cast<size_t>(segment), p);
}

bool TzelCustomPolyBezier::PointOnShape(TPointF p, float fuzz, bool /*editing*/) const {
  const TDPointArray& points = Flattened().Points;
  const bool isFilled =
      GetIsClosed() && Brush().Style() != TBrushStyle::bsClear && Brush().GetColor() != clNone;
  return line::IsNear(points, p, fuzz) || (isFilled && TZWDeUtils::PtInPolygon(points, p));
}

bool TzelCustomPolyBezier::InRect(const TRectF& r) const {
  return line::Touches(Flattened().Points, r);
}

std::vector<TPointControlHit> TzelCustomPolyBezier::ShownHandles() const {
  const int count = GetPointCount();
  std::vector<TPointControlHit> handles;
  for (int i = 0; i < count; ++i) {
    if (!IsSelected(i)) continue;
    const bool hasPrevious = GetIsClosed() || i > 0;
    const bool hasNext = GetIsClosed() || i + 1 < count;
    if (hasPrevious) handles.push_back({i, kIncoming});
    if (hasNext) handles.push_back({i, kOutgoing});
    if (hasNext) handles.push_back({(i + 1) % count, kIncoming});
    if (hasPrevious) handles.push_back({(i + count - 1) % count, kOutgoing});
  }
  std::erase_if(handles, [&](TPointControlHit handle) {
    return !HandleOf(*GetPoint(handle.PartIndex), handle.SubIndex);
  });
  return handles;
}

TPointControlHit TzelCustomPolyBezier::PointControlAt(TPointF p, float fuzz,
                                                      bool /*selected*/) const {
  for (const TPointControlHit handle : ShownHandles()) {
    if (IsHandleAt(TCurveView{*this}.Handle(handle.PartIndex, handle.SubIndex), p, fuzz))
      return handle;
  }
  return {};
}

void TzelCustomPolyBezier::Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
                                 const TzelDeviceCapsInfo* device) {
  const std::vector<int> route = Route();
  const TPlacement place{x, y, zoom};
  const TPainterState state(canvas);
  SetRotationMatrix(canvas, rotation, x, y, zoom);
  const TInk ink = TInk::Of(*this, zoom);
  if (route.size() < 2) return ink.DrawLine(canvas, place.Dots(GetPointArray()), device);
  if (ink.HasPen() || GetIsClosed()) ink.Draw(canvas, TCurveView{*this}.Path(route, place), device);
}

void TzelCustomPolyBezier::DrawSelection(QPainter& canvas, double x, double y,
                                         const TZWDeDragPoint& drag, const TZWDeSelectionData& data,
                                         double zoom) {
  if (GetPointCount() == 0) return;
  TSelectionPainter selection(canvas, {x, y, zoom}, drag, data);
  selection.HighlightHotLine();
  // Repeated points are included, because the point that the user is just placing begins at the
  // position of the previous one.
  std::vector<int> route(static_cast<size_t>(GetPointCount()));
  std::iota(route.begin(), route.end(), 0);
  if (GetIsClosed()) route.push_back(0);
  const TCurveView view{*this, drag};
  selection.Outline(view.Path(route, selection.Place()));

  std::vector<TPointControlHit> handles;
  if (drag.PointType == TZWDePointType::zwptPointControl && GetPoint(drag.PartIndex)) {
    for (const int side : {kIncoming, kOutgoing}) {
      if (drag.SubIndex == side || drag.SubIndex > kOutgoing)
        handles.push_back({drag.PartIndex, side});
    }
  } else if (data.SelectionType == TZWDeSelectionType::zwdsSelected) {
    handles = ShownHandles();
  }
  for (const auto [index, side] : handles)
    selection.CurveHandle(view.Point(index), view.Handle(index, side));
  selection.PointHandles(*this);
}

const TZWDeShapeClass TzelPolyBezier::kClass{"TzelPolyBezier",
                                             [] { return ShapePtr(MakeShape<TzelPolyBezier>()); }};

void TzelPolyBezier::LoadOwnKeys(pugi::xml_node node) {
  SetIsClosed(xml::ReadBool(node, "IsClosed", false));
  if (const pugi::xml_node brush = node.child("Brush")) Brush().LoadFromXML(brush);
}

void TzelPolyBezier::SaveOwnKeys(pugi::xml_node node) const {
  xml::Write(node, "IsClosed", GetIsClosed());
  Brush().SaveToXML(node.append_child("Brush"));
  // The file format contains the pen of a curve twice.
  Pen().SaveToXML(node.append_child("Pen"));
}

const TPropertyTable& TzelPolyBezier::Published() const {
  static constexpr TPublishedProperty kProperties[] = {kBrushProperty, kIsClosedProperty,
                                                       kPenProperty};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelCustomPolyBezier::Published()};
  return kTable;
}

const TZWDeShapeClass TzelFreeLine::kClass{"TzelFreeLine",
                                           [] { return ShapePtr(MakeShape<TzelFreeLine>()); }};

void TzelFreeLine::Refine(double zoom) {
  TDPointArray points = GetPointArray();
  if (points.size() > 2 && zoom > 0)
    points = TZWDeUtils::PolySimplifyInt2D(Precision / zoom, points);
  const TShapeUpdate update(*this);
  const TPointUpdate pointUpdate(*this);
  ClearPoints();
  for (const TPointF p : points) Add(p.x, p.y);
}

void TzelFreeLine::SaveOwnKeys(pugi::xml_node node) const {
  // The file format contains the pen of a freehand line twice.
  Pen().SaveToXML(node.append_child("Pen"));
}

const TPropertyTable& TzelFreeLine::Published() const {
  static constexpr TPublishedProperty kProperties[] = {kBrushProperty, kGradientProperty,
                                                       kPenProperty};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelCustomPolyBezier::Published()};
  return kTable;
}

}  // namespace orv
