#include "export/pictures/rendering.h"

#include <QCryptographicHash>
#include <QPainter>

#include "base/scope_guard.h"
#include "drawing/geometry/convert.h"
#include "export/pictures/bitmap_tools.h"
#include "model/document/settings/layout_properties.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/lines/poly_line.h"
#include "model/objects/text/text.h"

namespace orv {

using namespace TZWDeUtils;

namespace {

// Dots for each internal unit.
double ZoomOf(const TQLHelper& helper) {
  return static_cast<double>(helper.ResolutionX) / ScreenPixelsPerInch;
}

TRectF LabelOf(const TQLHelper& helper) {
  return MMToInternalUnits(helper.Layout.OrientedLabel());
}

// Nothing that lies further than this from the label's corner can show on it. In internal units.
float ReachOf(const TQLHelper& helper) {
  const TRectF label = LabelOf(helper);
  return label.Width() + label.Height();
}

TRectF Turned(const TZWDeShapeBase& shape, const TRectF& box) {
  return RotateRectToScreen(box, shape.BoundsAngle(), shape.RotationPoint());
}

// How far the ink reaches beyond the bounds, in internal units.
float InkMargin(const TZWDeShapeBase& shape, double zoom) {
  constexpr float kUnderlineShare = 0.2f;  // of the font's height, with its distance
  // Outlines are moved to whole dots.
  const auto dot = static_cast<float>(1 / zoom);
  const float pen = shape.Pen().Width() * CoordsPixelsPerMMConvertValue;
  if (const auto* const text = dynamic_cast<const TzelText*>(&shape))
    return pen + kUnderlineShare * text->FontHeight() * CoordsPixelsPerMMConvertValue + dot;
  if (const auto* const line = dynamic_cast<const TzelCustomPolyLine*>(&shape))
    return line->HeadHeight() + dot;
  return shape.HasPen() ? pen / 2 + dot : 0;
}

// In internal units.
TRectF PaintedBox(TZWDeShapeBase& shape, double zoom) {
  if (const auto* const barcode = dynamic_cast<const TzelBarcode*>(&shape)) {
    TRectF box = Rect(barcode->GetPaintedBox(0, 0, zoom));
    box.Zoom(1 / zoom);
    return box;
  }
  TRectF box = Turned(shape, shape.GetBounds().Grown(InkMargin(shape, zoom)));
  if (shape.Has(TZWDeShapeStyle::zwssIsContainer)) {
    for (const ShapePtr& member : AsContainer(shape)->Items())
      box = box.United(PaintedBox(*member, zoom));
  }
  return box;
}

// Where the object can come to lie when its data changes. It grows away from its reference point: a
// text sideways and down, a barcode sideways and up, and the members of a pack anywhere.
TRectF RoomToGrow(TzelPackage& package, float reach) {
  constexpr float kHighestGlyph = 1.5f;  // times the font's height
  constexpr float kSlack = 2;            // millimetres
  const TRectF bounds = package.GetBounds().Grown(kSlack * CoordsPixelsPerMMConvertValue);
  TRectF room = bounds.Grown(reach);
  if (const auto* const text = dynamic_cast<const TzelText*>(&package)) {
    const float ascent = kHighestGlyph * text->FontHeight() + text->TextFrame().Up;
    room.Top = std::min(bounds.Top, text->RefPoint().y - ascent * CoordsPixelsPerMMConvertValue);
  } else if (dynamic_cast<const TzelBarcode*>(&package)) {
    room.Bottom = bounds.Bottom;
  } else {
    return room;
  }
  if (package.Alignment() == TAlignment::taLeftJustify) room.Left = bounds.Left;
  if (package.Alignment() == TAlignment::taRightJustify) room.Right = bounds.Right;
  return Turned(package, room);
}

// Rounded up, but not for the noise of single precision.
int Dots(double length) {
  return std::max(1, RoundToEven(std::ceil(length - 0.01)));
}

QImage Paint(const TQLHelper& helper, TZWDeShapeBase& shape, TPointF corner) {
  const double zoom = ZoomOf(helper);
  const double correction = static_cast<double>(helper.ResolutionY) / helper.ResolutionX;
  const TRectF box = PaintedBox(shape, zoom);
  const float reach = ReachOf(helper);
  // The other head's half begins at the edge, and places are rounded.
  const TRectF limits = helper.ColorPrinter ? LabelOf(helper).Grown(static_cast<float>(-1 / zoom))
                                            : TRectF(0, 0, reach, reach);
  corner.MMToInternalUnits();
  QImage image(Dots((std::min(box.Right, limits.Right) - corner.x) * zoom),
               Dots((std::min(box.Bottom, limits.Bottom) - corner.y) * zoom * correction),
               QImage::Format_RGB32);
  if (image.isNull()) throw std::bad_alloc();
  constexpr double kInchesPerMetre = 1 / 0.0254;
  image.setDotsPerMeterX(qRound(helper.ResolutionX * kInchesPerMetre));
  image.setDotsPerMeterY(qRound(helper.ResolutionY * kInchesPerMetre));
  image.fill(Qt::white);

  const TzelDeviceCapsInfo device{.Technology = TzelDeviceCapsInfo::kRasterPrinter,
                                  .LogPixelsX = helper.ResolutionX,
                                  .LogPixelsY = helper.ResolutionY,
                                  .BitsPixel = helper.ColorPrinter ? 0 : 1};
  QPainter canvas(&image);
  canvas.scale(1, correction);
  shape.Paint(canvas, -corner.x * zoom, -corner.y * zoom, zoom, 0, &device);
  canvas.end();
  return image;
}

// Texts and outlines, which printers draw in the full colour of the ribbon themselves.
bool IsLineWork(const TZWDeShapeBase& shape) {
  if (dynamic_cast<const TzelText*>(&shape)) return true;
  return dynamic_cast<const TzelPrintableObject*>(&shape) && !shape.HasPicture() &&
         !shape.HasGradient() && !shape.HasBrush();
}

const TzelColorManagementProperties& ColorsOf(TZWDeShapeBase& shape) {
  return dynamic_cast<IzelColorManagementInfos&>(shape).GetColorManagementProperties();
}

void AddContent(QCryptographicHash& hash, TZWDeShapeBase& shape) {
  hash.addData(shape.GetText().toUtf8() + '\0');
  if (shape.HasPicture()) hash.addData(shape.Picture().ImageFileStream());
  if (!shape.Has(TZWDeShapeStyle::zwssIsContainer)) return;
  for (const ShapePtr& member : AsContainer(shape)->Items()) AddContent(hash, *member);
}

}  // namespace

TPointF PictureCorner(TQLHelper& helper, TZWDeShapeBase& shape) {
  TPointF corner = PaintedBox(shape, ZoomOf(helper)).TopLeft();
  auto* const package = dynamic_cast<TzelPackage*>(&shape);
  if (package && helper.Origins.Has(shape, TOrigin::Link)) {
    const TRectF room = RoomToGrow(*package, ReachOf(helper));
    corner = {std::min(corner.x, room.Left), std::min(corner.y, room.Top)};
  }
  // What lies above or left of the label is cut off.
  return InternalUnitsToMM(TPointF(std::max(corner.x, 0.0f), std::max(corner.y, 0.0f)));
}

bool NeedsTwoPictures(const TQLHelper& helper, TZWDeShapeBase& shape) {
  if (!helper.ColorPrinter || !shape.Has(TZWDeShapeStyle::zwssPictureColorSplit)) return false;
  const TColor split = ColorsOf(shape).SplitColor();
  if (split == clNone) return false;
  const auto* const text = dynamic_cast<const TzelText*>(&shape);
  return !text || split == text->Font().Color() || split == text->Brush().GetColor() ||
         text->HasSeveralStyles() || text->UseKeyWord();
}

TColor InkColor(const TZWDeShapeBase& shape) {
  return shape.HasPen() ? shape.Pen().Color() : shape.Brush().GetColor();
}

bool ReachesOtherHead(TQLHelper& helper, TZWDeShapeBase& shape) {
  constexpr float kSlack = 0.1f;  // millimetres, for a frame that lies on the edge
  if (!helper.ColorPrinter || helper.Origins.Has(shape, TOrigin::Printer)) return false;
  const TRectF label = LabelOf(helper).Grown(kSlack * CoordsPixelsPerMMConvertValue);
  const float pen = shape.HasPen() ? shape.Pen().Width() * CoordsPixelsPerMMConvertValue : 0;
  const TRectF box = Turned(shape, shape.GetBounds().Grown(pen / 2));
  // The heads lie beside each other, whichever way the label is turned.
  return helper.PIRotation % 180 == 0 ? box.Left < label.Left || box.Right > label.Right
                                      : box.Top < label.Top || box.Bottom > label.Bottom;
}

TRendered Render(const TQLHelper& helper, TZWDeShapeBase& shape, TPointF corner, bool twoPictures) {
  // Mixed colours at the edges would belong to neither head.
  const base::ScopeGuard restore(
      [&, before = shape.NoAntialiasing] { shape.NoAntialiasing = before; });
  if (twoPictures && shape.HasPicture() && !shape.Picture().AntiAliasingNeeded())
    shape.NoAntialiasing = true;

  TRendered rendered{.Main = Paint(helper, shape, corner)};
  rendered.Checksum = PictureChecksum(rendered.Main);
  if (twoPictures) rendered.Colored = SplitPicture(rendered.Main, ColorsOf(shape));
  if (IsLineWork(shape)) {
    MakeSolid(rendered.Main);
    if (twoPictures) MakeSolid(rendered.Colored);
  }
  CorrectLevels(twoPictures ? rendered.Colored : rendered.Main, ColorsOf(shape));
  return rendered;
}

QByteArray ContentOf(TZWDeShapeBase& shape) {
  QCryptographicHash hash(QCryptographicHash::Sha1);
  AddContent(hash, shape);
  return hash.result();
}

}  // namespace orv
