#include "export/objects/graphic_fields.h"

#include "drawing/geometry/angles.h"
#include "drawing/geometry/lines.h"
#include "export/pictures/inks.h"
#include "model/objects/boxes/arc.h"
#include "model/objects/lines/curve.h"

namespace orv {

using namespace TZWDeUtils;

namespace {

constexpr char kFilled[] = "[F:100%]";

// Returns the bounds of the object's ink in millimetres, including the outline. A white outline
// covers the edge of the filling.
TRectF InkBox(const TzelPrintableObject& object) {
  const float pen = object.HasPen() ? object.Pen().Width() / 2 : 0;
  return object.GetMMBounds().Grown(IsWhite(object.Pen().Color()) ? -pen : pen);
}

// Returns whether the printer has to draw anything for the shape, because white is not printed.
bool IsSeen(const TQLHelper& helper, const TZWDeShapeBase& shape) {
  return !helper.LightObjects.contains(&shape) &&
         ((shape.HasPen() && !IsWhite(shape.Pen().Color())) ||
          (shape.HasBrush() && IsFilled(shape)));
}

// Returns whether other objects hide a part of the figure. The printer can only draw it completely.
bool IsPartlyHidden(TQLHelper& helper, const TZWDeShapeBase& shape) {
  if (helper.IsCovered(shape)) helper.OneInkPictures.insert(&shape);
  return helper.IsCovered(shape);
}

void WriteGraphic(TQLHelper& helper, const TZWDeShapeBase& shape, TPointF place, float angle,
                  bool colorLayer, const QString& figure) {
  const bool colored = TQLHelper::IsColored(InkColor(shape), colorLayer);
  const QString line = CommandLine(u'G' + helper.Position(place, angle, colored) + u';' + figure);
  helper.Builder().Append(line);
  helper.DrawnFigures[&shape] += line;
}

// Figures do not change, but a record may bring another object over them.
void Update(TQLHelper& helper, TQImageField& images, TzelPrintableObject& object, bool colorLayer) {
  if (helper.IsCovered(object) && helper.DrawnFigures.contains(&object))
    images.ReplaceFigure(object, colorLayer);
  images.toQuillan(object, colorLayer);
}

QString getLineShapeAsQL(TzelLineShape shape) {
  if (shape == TzelLineShape::zelLshArrowed) return ",a";
  return shape == TzelLineShape::zelLshRounded ? ",r" : ",s";
}

bool NeedsPicture(TzelCustomPolyLine& line) {
  // A curve is more than its points, so the printer cannot draw it from them.
  if (dynamic_cast<TzelCustomPolyBezier*>(&line) || HasPattern(line)) return true;
  return dynamic_cast<IzelHavePicture*>(&line) &&
         (line.HasPicture() || line.HasGradient() || line.Brush().Style() != TBrushStyle::bsClear);
}

}  // namespace

void TQGFLine::toQuillan(TQLHelper& helper, TQImageField& images, TzelCustomPolyLine& line,
                         bool colorLayer) {
  if (!helper.CompleteQDef()) return Update(helper, images, line, colorLayer);
  if (NeedsPicture(line)) return images.toQuillan(line, colorLayer);
  if (!line.HasPen() || !IsSeen(helper, line)) return;
  if (IsPartlyHidden(helper, line)) return images.toQuillan(line, colorLayer);
  const TDPointArray points = line.GetMmPointArray();
  const float head = line.HeadLength() / CoordsPixelsPerMMConvertValue;
  for (size_t i = 1; i < points.size(); ++i) {
    const bool isFirst = i == 1;
    const bool isLast = i + 1 == points.size();
    TPointF from = points[i - 1];
    TPointF to = points[i];
    const double angle = AngleOfPoints(from, to);
    // The printer adds an arrow head to the length of the line.
    if (isFirst && line.StartShape() == TzelLineShape::zelLshArrowed)
      from = PointOnLine(from, angle, head);
    if (isLast && line.EndShape() == TzelLineShape::zelLshArrowed)
      to = PointOnLine(to, angle, -head);

    QString figure = "L:" + helper.printFloat(static_cast<float>(DistanceInt2D(from, to))) + u',' +
                     helper.printFloat(line.Pen().Width());
    if (isFirst || isLast)
      figure += getLineShapeAsQL(isFirst ? line.StartShape() : TzelLineShape::zelLshSquared);
    if (isLast) figure += getLineShapeAsQL(line.EndShape());
    WriteGraphic(helper, line, from, static_cast<float>(angle), colorLayer, figure);
  }
}

void TQGFRectangle::toQuillan(TQLHelper& helper, TQImageField& images, TzelRectangle& rectangle,
                              bool colorLayer) {
  if (!helper.CompleteQDef()) return Update(helper, images, rectangle, colorLayer);
  if (rectangle.HasPicture() || rectangle.HasGradient() || rectangle.RoundedRadius() != 0 ||
      HasPattern(rectangle) || (helper.ColorPrinter && HasTwoInks(rectangle)))
    return images.toQuillan(rectangle, colorLayer);
  if (!IsSeen(helper, rectangle)) return;
  if (IsPartlyHidden(helper, rectangle)) return images.toQuillan(rectangle, colorLayer);
  const TRectF box = InkBox(rectangle);
  const TPointF corner =
      RotatePoint(box.TopLeft(), rectangle.Rotation(), rectangle.GetMMRotationPoint());
  const QString pens = u',' + helper.printFloat(rectangle.GetVerticalPen().Width()) + u',' +
                       helper.printFloat(rectangle.Pen().Width());
  WriteGraphic(helper, rectangle, corner, rectangle.Rotation(), colorLayer,
               "R:" + helper.printFloat(box.Width()) + u',' + helper.printFloat(box.Height()) +
                   (IsFilled(rectangle) ? kFilled : pens));
}

void TQGFCircle::toQuillan(TQLHelper& helper, TQImageField& images, TzelCustomEllipse& ellipse,
                           bool colorLayer) {
  if (!helper.CompleteQDef()) return Update(helper, images, ellipse, colorLayer);
  if (ellipse.HasPicture() || ellipse.HasGradient() || dynamic_cast<TzelArc*>(&ellipse) ||
      HasPattern(ellipse) || (helper.ColorPrinter && HasTwoInks(ellipse)))
    return images.toQuillan(ellipse, colorLayer);
  if (!IsSeen(helper, ellipse)) return;
  if (IsPartlyHidden(helper, ellipse)) return images.toQuillan(ellipse, colorLayer);
  const TRectF box = InkBox(ellipse);
  const TPointF center =
      RotatePoint(box.Center(), ellipse.Rotation(), ellipse.GetMMRotationPoint());
  const QString pen = u',' + helper.printFloat(ellipse.Pen().Width());
  WriteGraphic(helper, ellipse, center, ellipse.Rotation(), colorLayer,
               "C:" + helper.printFloat(box.Width() / 2) + u',' +
                   helper.printFloat(box.Height() / 2) + (IsFilled(ellipse) ? kFilled : pen));
}

}  // namespace orv
