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

// Returns whether the printer draws the figure with its own commands. Otherwise sends its picture,
// unless there is nothing to see.
bool IsDrawnByPrinter(TQLHelper& helper, TQImageField& images, TzelPrintableObject& figure,
                      bool needsPicture, bool colorLayer) {
  if (!helper.CompleteQDef()) {
    // Figures do not change, but a record may bring another object over them.
    if (helper.IsCovered(figure) && helper.DrawnFigures.contains(&figure))
      images.ReplaceFigure(figure, colorLayer);
  } else if (!needsPicture) {
    if (!IsSeen(helper, figure)) return false;
    // The printer can only draw the whole figure.
    if (!helper.IsCovered(figure)) return true;
    helper.OneInkPictures.insert(&figure);
  }
  images.toQuillan(figure, colorLayer);
  return false;
}

void WriteGraphic(TQLHelper& helper, const TZWDeShapeBase& shape, TPointF place, float angle,
                  bool colorLayer, const QString& figure) {
  const bool colored = TQLHelper::IsColored(InkColor(shape), colorLayer);
  const QString line = CommandLine(u'G' + helper.Position(place, angle, colored) + u';' + figure);
  helper.Builder().Append(line);
  helper.DrawnFigures[&shape] += line;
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

bool NeedsPicture(const TQLHelper& helper, const TZWDeShapeBase& box) {
  return box.HasPicture() || box.HasGradient() || HasPattern(box) ||
         (helper.ColorPrinter && HasTwoInks(box));
}

}  // namespace

void TQGFLine::toQuillan(TQLHelper& helper, TQImageField& images, TzelCustomPolyLine& line,
                         bool colorLayer) {
  if (!IsDrawnByPrinter(helper, images, line, NeedsPicture(line), colorLayer) || !line.HasPen())
    return;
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
  const bool needsPicture = NeedsPicture(helper, rectangle) || rectangle.RoundedRadius() != 0;
  if (!IsDrawnByPrinter(helper, images, rectangle, needsPicture, colorLayer)) return;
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
  const bool needsPicture = NeedsPicture(helper, ellipse) || dynamic_cast<TzelArc*>(&ellipse);
  if (!IsDrawnByPrinter(helper, images, ellipse, needsPicture, colorLayer)) return;
  const TRectF box = InkBox(ellipse);
  const TPointF center =
      RotatePoint(box.Center(), ellipse.Rotation(), ellipse.GetMMRotationPoint());
  const QString pen = u',' + helper.printFloat(ellipse.Pen().Width());
  WriteGraphic(helper, ellipse, center, ellipse.Rotation(), colorLayer,
               "C:" + helper.printFloat(box.Width() / 2) + u',' +
                   helper.printFloat(box.Height() / 2) + (IsFilled(ellipse) ? kFilled : pen));
}

}  // namespace orv
