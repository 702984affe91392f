#include "model/objects/lines/poly_line.h"

#include "drawing/geometry/lines.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/xml/xml_values.h"
#include "model/document/parts/recorded.h"
#include "model/objects/outlines/object_properties.h"

namespace orv {

using enum TzelLineShape;

namespace {

// A straight segment of a line. Its ends can be moved inwards.
struct TSegment {
  TSegment(TPointF from, TPointF to) : From(from), To(to) {
    const double length = TZWDeUtils::DistanceInt2D(from, to);
    if (length > 0) Direction = (to - from).ToQt() / length;
  }

  TPointF Along(double length) const { return {Direction.x() * length, Direction.y() * length}; }
  TPointF Across(double length) const { return {Direction.y() * length, -Direction.x() * length}; }

  TPointF From;
  TPointF To;
  QPointF Direction;
};

class TLinePainter {
 public:
  TLinePainter(const TzelCustomPolyLine& line, QPainter& canvas, TPlacement place,
               const TzelDeviceCapsInfo* device)
      : FLine(line), FCanvas(canvas), FPlace(place), FDevice(device) {
    FInk = TInk::Shown(line, place.Zoom);
    const bool isSolid = line.Pen().Style() == TPenStyle::psSolid;
    if (line.EndShape() != zelLshRounded && !(isSolid && line.StartShape() == zelLshRounded))
      FInk.Pen.setCapStyle(Qt::SquareCap);
  }

  void Paint() const {
    const TDPointArray points = FLine.GetPointArray();
    if (points.size() == 1) return FInk.DrawLine(FCanvas, FPlace.Dots(points), FDevice);
    const bool isClosed = FLine.GetIsClosed() && points.size() > 2;
    for (size_t i = 1; i < points.size(); ++i)
      PaintSegment({points[i - 1], points[i]}, i == 1, i + 1 == points.size(), isClosed);
  }

 private:
  void PaintSegment(TSegment segment, bool isFirst, bool isLast, bool isClosed) const {
    const float head = FLine.HeadLength();
    if (isFirst && FLine.StartShape() == zelLshArrowed) {
      PaintArrowHead({segment.To, segment.From});
      segment.From = segment.From + segment.Along(head);
    }
    if (isLast && FLine.EndShape() == zelLshArrowed) {
      PaintArrowHead(segment);
      const bool reachesIntoHead = !isClosed && FLine.StartShape() == zelLshRounded;
      segment.To = segment.To - segment.Along(reachesIntoHead ? head / 2 : head);
    }
    // The pen's ends extend beyond the points, so the points are moved inwards.
    const double share = !isClosed && (isFirst || isLast) ? 1 / 2.0 : 1 / 8.0;
    const TPointF inset =
        segment.Along(FLine.Pen().Width() * CoordsPixelsPerMMConvertValue * share);
    const bool endIsInset = isLast && (isFirst || isClosed);
    const std::array ends{segment.From + inset, endIsInset ? segment.To - inset : segment.To};
    FInk.DrawLine(FCanvas, FPlace.Dots(ends), FDevice);
  }

  void PaintArrowHead(const TSegment& segment) const {
    const TPointF base = segment.To - segment.Along(FLine.HeadLength());
    const TPointF side = segment.Across(FLine.HeadHeight());
    const std::array corners{segment.To, base + side, base - side, segment.To};
    const TInk ink{QPen(FInk.Pen.color()), FInk.Pen.color(), FInk.Mode};
    ink.Draw(FCanvas, PathThrough(FPlace.Dots(corners)), FDevice);
  }

  const TzelCustomPolyLine& FLine;
  QPainter& FCanvas;
  TPlacement FPlace;
  const TzelDeviceCapsInfo* FDevice;
  TInk FInk;
};

}  // namespace

TzelCustomPolyLine::TzelCustomPolyLine() {
  SetShapeStyle(ShapeStyle() + TZWDeShapeStyle::zwssUsesPointControls);
}

void TzelCustomPolyLine::SetStartShape(TzelLineShape value) {
  SetRecorded(*this, FStartShape, value, "Start_shape");
}

void TzelCustomPolyLine::SetEndShape(TzelLineShape value) {
  SetRecorded(*this, FEndShape, value, "End_shape");
}

TDPointArray TzelCustomPolyLine::GetMmPointArray() const {
  TDPointArray points = GetPointArray();
  for (TPointF& p : points) p.InternalUnitsToMM();
  return points;
}

void TzelCustomPolyLine::TransformPoints(const QTransform& transform) {
  const QTransform unshifted(transform.m11(), transform.m12(), transform.m21(), transform.m22(), 0,
                             0);
  const TShapeUpdate update(*this);
  const TPointUpdate pointUpdate(*this);
  for (int i = 0; i < GetPointCount(); ++i) {
    TZWDePoint& point = *GetPoint(i);
    const QPointF position = transform.map(point.GetValue().ToQt());
    point.SetPosition2(static_cast<float>(position.x()), static_cast<float>(position.y()));
    for (TZWDePointControl* const handle : {point.Control_1(), point.Control_2()}) {
      if (!handle) continue;
      const QPointF offset = unshifted.map(handle->GetValue().ToQt());
      handle->SetValue({offset.x(), offset.y()});
    }
  }
}

void TzelCustomPolyLine::DoStoredUnitCorrection() {
  const double factor = 1.0 / CoordsPixelsPerMMConvertValue;
  TransformPoints(QTransform::fromScale(factor, factor));
}

void TzelCustomPolyLine::SetRotation(float value) {
  if (value == Rotation()) return;
  RecordChange(*this, "Rotation", [&] {
    StoreRotation(0);
    const TPointF center = GetBounds().Center();
    TransformPoints(QTransform::fromTranslate(center.x, center.y)
                        .rotate(-value)
                        .translate(-center.x, -center.y));
  });
}

bool TzelCustomPolyLine::PointOnShape(TPointF p, float fuzz, bool editing) const {
  return TLineShape::PointOnShape(p, std::max(fuzz, PenWidth() / 2), editing);
}

void TzelCustomPolyLine::Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
                               const TzelDeviceCapsInfo* device) {
  if (!HasPen()) return;
  const TPainterState state(canvas);
  SetRotationMatrix(canvas, rotation, x, y, zoom);
  TLinePainter(*this, canvas, {x, y, zoom}, device).Paint();
}

void TzelCustomPolyLine::LoadFromXML(pugi::xml_node node, bool keepID) {
  Changing();
  const TShapeUpdate update(*this);
  TLineShape::LoadFromXML(node, keepID);
  LoadOwnKeys(node);
  LoadBoundsFromXML(node);
}

void TzelCustomPolyLine::SaveToXML(pugi::xml_node node) const {
  TLineShape::SaveToXML(node);
  SaveOwnKeys(node);
  SaveBoundsToXML(node);
}

const TPublishedProperty* TzelCustomPolyLine::FindUndoProperty(QStringView name) const {
  using T = TzelCustomPolyLine;
  static constexpr TPublishedProperty kUndo[] = {
      Undoable<&T::StartShape, &T::SetStartShape>("Start_shape"),
      Undoable<&T::EndShape, &T::SetEndShape>("End_shape"),
      UndoableState<"Rotation", &T::SaveBoundsToXML, &T::LoadBoundsFromXML>()};
  return FindUndo(kUndo, name, TLineShape::FindUndoProperty(name));
}

const TPropertyTable& TzelCustomPolyLine::Published() const {
  static constexpr TPublishedProperty kProperties[] = {kInvisibleProperty<TzelPrintableObject>,
                                                       kQuillanNameProperty<TzelPrintableObject>};
  static const TPropertyTable kTable{"TzelCustomPolyLine", kProperties, &TLineShape::Published()};
  return kTable;
}

const TZWDeShapeClass TzelPolyLine::kClass{"TzelPolyLine",
                                           [] { return ShapePtr(MakeShape<TzelPolyLine>()); }};

void TzelPolyLine::LoadOwnKeys(pugi::xml_node node) {
  SetIsClosed(xml::ReadBool(node, "IsClosed", false));
  SetStartShape(xml::ReadOrdinal(node, "Start_shape", zelLshSquared, zelLshArrowed));
  SetEndShape(xml::ReadOrdinal(node, "End_shape", zelLshSquared, zelLshArrowed));
}

void TzelPolyLine::SaveOwnKeys(pugi::xml_node node) const {
  xml::Write(node, "IsClosed", GetIsClosed());
  xml::Write(node, "Start_shape", StartShape());
  xml::Write(node, "End_shape", EndShape());
}

const TPropertyTable& TzelPolyLine::Published() const {
  using T = TzelPolyLine;
  static constexpr const char* kEndNames[] = {"zelLshSquared", "zelLshRounded", "zelLshArrowed"};
  static constexpr TPublishedProperty kProperties[] = {
      kIsClosedProperty, kPenProperty,
      Publish<&T::StartShape, &T::SetStartShape>("StartShape", "TzelLineShape", "", kEndNames),
      Publish<&T::EndShape, &T::SetEndShape>("EndShape", "TzelLineShape", "", kEndNames)};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelCustomPolyLine::Published()};
  return kTable;
}

}  // namespace orv
