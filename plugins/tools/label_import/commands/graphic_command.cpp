// The command "G", which draws an ellipse, a line or a rectangle.
#include "common/text/translate.h"
#include "drawing/geometry/angles.h"
#include "drawing/geometry/convert.h"
#include "drawing/shapes/shape_guards.h"
#include "model/objects/boxes/ellipse.h"
#include "model/objects/lines/poly_line.h"
#include "plugins/tools/label_import/commands/commands.h"
#include "plugins/tools/label_import/commands/placement.h"

namespace orv {
namespace {

using enum TzelLayoutObject;

// The parameters of each kind of graphic:
// C:radius,second radius,line width
// L:length,line width,start,end
// R:width,height,horizontal line width,vertical line width
struct TGraphicParams {
  QChar GraphicKind;
  std::array<QString, 4> Fields;
  std::array<float, 4> Lengths{};
  bool IsFilled = false;
};

// Reads the parameters. Options for shades and outlines are ignored, because labels do not support
// them.
TGraphicParams ReadParams(TCommandLine& line) {
  const QString first = line.NextField().trimmed();
  TGraphicParams params{first.isEmpty() ? QChar() : first.front(), {first.mid(2)}};
  for (size_t i = 1; i < params.Fields.size(); ++i) {
    if (line.Status() == TzelLineParserStatus::lpsComma)
      params.Fields[i] = line.NextField().trimmed();
  }
  std::ranges::transform(params.Fields, params.Lengths.begin(), [&](const QString& field) {
    return static_cast<float>(line.Length(field));
  });
  for (const QString& option : line.FieldsUpToSemicolon())
    if (option.startsWith(u"F:") && option.size() > 2) params.IsFilled = true;
  return params;
}

// Sets the size, which includes the pen. A filled box that is too thin for the usual pen has no
// pen.
void SetBox(TzelCustomRectangle& box, float width, float height, float pen, bool isFilled) {
  const float widest = std::max(std::min(width, height) / 2, 0.0f);
  if (pen <= 0) pen = isFilled && widest < box.Pen().Width() ? 0 : box.Pen().Width();
  box.Pen().SetWidth(std::min(pen, widest));
  box.Brush().SetStyle(isFilled ? TBrushStyle::bsSolid : TBrushStyle::bsClear);
  box.SetWidth(std::max(width, 0.0f));
  box.SetHeight(std::max(height, 0.0f));
}

TZWDeShapeBase& AddEllipse(TConversion& conversion, TObjectHead head,
                           const TGraphicParams& params) {
  const auto [radius, secondRadius, pen, unused] = params.Lengths;
  auto& ellipse = conversion.Add<TzelEllipse>(zelEllipse, *head.Layer);
  SetBox(ellipse, 2 * radius, 2 * (secondRadius == 0 ? radius : secondRadius), pen,
         params.IsFilled);
  const bool isCircle = ellipse.GetWidth() == ellipse.GetHeight();
  if (isCircle) head.Rotation = 0;
  TurnAndPlace(ellipse, TZWDeUtils::InternalUnitsToMM(ellipse.GetBounds().Center()), head);
  return ellipse;
}

// Adds a rectangle. In a label, all its sides have the same line width.
TZWDeShapeBase& AddRectangle(TConversion& conversion, const TObjectHead& head,
                             const TGraphicParams& params) {
  const auto [width, height, horizontalPen, verticalPen] = params.Lengths;
  auto& rectangle = conversion.Add<TzelRectangle>(zelRectangle, *head.Layer);
  SetBox(rectangle, width, height, verticalPen > 0 ? verticalPen : horizontalPen, params.IsFilled);
  TurnAndPlace(rectangle, {rectangle.GetLeft(), rectangle.GetTop()}, head);
  return rectangle;
}

TzelLineShape LineShapeOf(const QString& field) {
  if (field.startsWith(u'a')) return TzelLineShape::zelLshArrowed;
  return field.startsWith(u'r') ? TzelLineShape::zelLshRounded : TzelLineShape::zelLshSquared;
}

TZWDeShapeBase& AddLine(TConversion& conversion, const TObjectHead& head,
                        const TGraphicParams& params) {
  auto& line = conversion.Add<TzelPolyLine>(zelPolyline, *head.Layer);
  const TShapeUpdate update(line);
  line.Pen().SetWidth(params.Lengths[1]);
  line.Brush().SetStyle(TBrushStyle::bsClear);
  line.SetStartShape(LineShapeOf(params.Fields[2]));
  line.SetEndShape(LineShapeOf(params.Fields[3]));
  // The printer adds the arrow heads to the line's length, but in a label, they are a part of it.
  const auto headLength = [&](TzelLineShape shape) {
    return shape == TzelLineShape::zelLshArrowed ? line.HeadLength() / CoordsPixelsPerMMConvertValue
                                                 : 0;
  };
  for (const float distance :
       {-headLength(line.StartShape()), params.Lengths[0] + headLength(line.EndShape())}) {
    const TPointF point = TZWDeUtils::MMToInternalUnits(
        TZWDeUtils::PointOnLine(head.Position, head.Rotation, distance));
    line.Add(point.x, point.y);
  }
  return line;
}

}  // namespace

void DecodeGraphic(TConversion& conversion, TCommandLine& line) {
  const TObjectHead head = conversion.ReadHead(line);
  const TGraphicParams params = ReadParams(line);
  switch (params.GraphicKind.unicode()) {
    case u'C':
      return conversion.GiveName(AddEllipse(conversion, head, params), head.Name);
    case u'L':
      return conversion.GiveName(AddLine(conversion, head, params), head.Name);
    case u'R':
      return conversion.GiveName(AddRectangle(conversion, head, params), head.Name);
    default:
      conversion.Log.AddError(N_("Unknown graphic element: %s"), line.Text());
  }
}

}  // namespace orv
