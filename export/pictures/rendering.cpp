#include "export/pictures/rendering.h"

#include <QCryptographicHash>
#include <QPainter>

#include "base/scope_guard.h"
#include "drawing/geometry/convert.h"
#include "export/pictures/bitmap_tools.h"
#include "export/pictures/inks.h"
#include "export/pictures/leading_zeros.h"
#include "model/document/settings/layout_properties.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/lines/poly_line.h"
#include "model/objects/outlines/self_layout.h"
#include "model/objects/text/text.h"

namespace orv {

using namespace TZWDeUtils;

namespace {

TRectF LabelOf(const TQLHelper& helper) {
  return MMToInternalUnits(helper.Layout.OrientedLabel());
}

// Returns the distance from the label's corner beyond which nothing is visible on the label, in
// internal units.
float ReachOf(const TQLHelper& helper) {
  const TRectF label = LabelOf(helper);
  return label.Width() + label.Height();
}

TRectF Turned(const TZWDeShapeBase& shape, const TRectF& box) {
  return RotateRectToScreen(box, shape.BoundsAngle(), shape.RotationPoint());
}

// Returns how far the ink extends beyond the bounds, in internal units.
float InkMargin(const TZWDeShapeBase& shape, double zoom) {
  // Relative to the font's height, including the distance from the text.
  constexpr float kUnderlineShare = 0.2f;
  // Outlines are moved to whole dots, which may add one.
  const auto dot = static_cast<float>(1 / zoom);
  const float pen = shape.Pen().Width() * CoordsPixelsPerMMConvertValue;
  if (const auto* const text = dynamic_cast<const TzelText*>(&shape))
    return pen + kUnderlineShare * text->FontHeight() * CoordsPixelsPerMMConvertValue + dot;
  if (const auto* const line = dynamic_cast<const TzelCustomPolyLine*>(&shape))
    return line->HeadHeight() + dot;
  return shape.HasPen() ? pen / 2 + dot : 0;
}

TRectF BoxOf(TZWDeShapeBase& shape, double zoom) {
  if (const auto* const barcode = dynamic_cast<const TzelBarcode*>(&shape)) {
    TRectF box = Rect(barcode->GetPaintedBox(0, 0, zoom));
    box.Zoom(1 / zoom);
    return box;
  }
  TRectF box = Turned(shape, shape.GetBounds().Grown(InkMargin(shape, zoom)));
  if (shape.Has(TZWDeShapeStyle::zwssIsContainer)) {
    for (const ShapePtr& member : AsContainer(shape)->Items())
      box = box.United(BoxOf(*member, zoom));
  }
  return box;
}

// Returns the area that the object may cover when its data changes. It grows away from its
// reference point: a text sideways and downwards, a barcode sideways and upwards, the members of a
// package in any direction.
TRectF RoomToGrow(TzelPackage& package, float reach) {
  constexpr float kHighestGlyph = 1.5f;  // relative to the font's height
  constexpr float kSlack = 2;            // in millimetres
  // Modules are rounded to whole dots, so a long barcode may extend beyond its bounds on both
  // sides.
  const float rounding = dynamic_cast<const TzelBarcode*>(&package) ? reach / 24 : 0;
  const TRectF bounds =
      package.GetBounds().Grown(kSlack * CoordsPixelsPerMMConvertValue + rounding);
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

// Rounds a length up to whole dots, but ignores rounding errors of single precision.
int Dots(double length) {
  return std::max(1, RoundToEven(std::ceil(length - 0.01)));
}

// Paints what covers the shape, on a transparent ground. Barcodes are white boxes: the printer's
// bars may lie some dots beside those that are painted here, which must not show between them.
QImage PaintCovers(const TQLHelper& helper, const TRectF& part, const TZWDeShapeBase& shape) {
  const std::span<TZWDeShapeBase* const> covers = helper.CoversOf(shape);
  QImage image = PaintPart(helper, part, covers, Qt::transparent);
  std::vector<TZWDeShapeBase*> barcodes;
  std::ranges::copy_if(covers, std::back_inserter(barcodes), [](const TZWDeShapeBase* cover) {
    return dynamic_cast<const TzelBarcode*>(cover);
  });
  if (barcodes.empty()) return image;
  QImage boxes = PaintPart(helper, part, barcodes, Qt::transparent);
  QPainter painter(&boxes);
  painter.setCompositionMode(QPainter::CompositionMode_SourceIn);
  painter.fillRect(boxes.rect(), Qt::white);
  painter.end();
  QPainter(&image).drawImage(0, 0, boxes);
  return image;
}

// What lies below a light object. Empty for others.
std::span<TZWDeShapeBase* const> GroundOf(const TQLHelper& helper, const TZWDeShapeBase& shape) {
  const auto ground = helper.DarkGrounds.find(&shape);
  return ground == helper.DarkGrounds.end() ? std::span<TZWDeShapeBase* const>() : ground->second;
}

QImage Paint(const TQLHelper& helper, TZWDeShapeBase& shape, TPointF corner) {
  const double zoom = ZoomOf(helper);
  const TRectF box = PaintedBox(helper, shape);
  const float reach = ReachOf(helper);
  // The area of the other print head begins at the edge, and positions are rounded, so a dot is
  // left free.
  const TRectF limits = helper.ColorPrinter ? LabelOf(helper).Grown(static_cast<float>(-1 / zoom))
                                            : TRectF(0, 0, reach, reach);
  corner.MMToInternalUnits();
  const TRectF part(corner.x, corner.y, std::min(box.Right, limits.Right),
                    std::min(box.Bottom, limits.Bottom));
  QImage image = PaintPart(helper, part, std::array{&shape}, Qt::white);
  if (const std::span ground = GroundOf(helper, shape); !ground.empty())
    LeaveOutOnDark(image, PaintPart(helper, part, ground, Qt::white));
  if (helper.IsCovered(shape))
    LeaveOutHidden(image, PaintCovers(helper, part, shape), helper.ColorPrinter);
  return image;
}

// Returns the picture of the shape, or the lowest one of its members. It is null if there is none.
const TZWDePicture* LowestPicture(TZWDeShapeBase& shape) {
  if (shape.HasPicture()) return &shape.Picture();
  if (!shape.Has(TZWDeShapeStyle::zwssIsContainer)) return nullptr;
  for (const ShapePtr& member : AsContainer(shape)->Items()) {
    const TZWDePicture* const picture = member->Visible() ? LowestPicture(*member) : nullptr;
    if (picture) return picture;
  }
  return nullptr;
}

bool IsFigure(const TZWDeShapeBase& shape) {
  return dynamic_cast<const TzelPrintableObject*>(&shape) && !shape.HasPicture() &&
         !shape.HasGradient();
}

// Returns whether the shape is a text or outline. Printers print these in the full colour of the
// ribbon.
bool IsLineWork(const TZWDeShapeBase& shape) {
  return dynamic_cast<const TzelText*>(&shape) || (IsFigure(shape) && !shape.HasBrush());
}

const TzelColorManagementProperties& ColorsOf(TZWDeShapeBase& shape) {
  return dynamic_cast<IzelColorManagementInfos&>(shape).GetColorManagementProperties();
}

// Returns how the shape is split between the print heads. Users can only choose this for shapes
// with pictures. For others, the coloured head prints everything that is not black.
TzelColorManagementProperties SplitOf(TZWDeShapeBase& shape) {
  TzelColorManagementProperties split = ColorsOf(shape);
  if (!shape.Has(TZWDeShapeStyle::zwssPictureColorSplit)) {
    const TColor pen = shape.Pen().Color();
    split.SetSplitColor(ColorToRGB(pen) == TRgb{} ? shape.Brush().GetColor() : pen);
  }
  return split;
}

// Returns the colour that is left out of a picture with one ink: white, or the background of a
// barcode, which the printer's own barcodes do not have.
QColor BlankColor(const TZWDeShapeBase& shape) {
  const auto* const barcode = dynamic_cast<const TzelBarcode*>(&shape);
  const bool hasBackground = barcode &&
                             (barcode->GetInverted() || !barcode->GetDrawTransparent()) &&
                             barcode->GetBrushColor() != clNone;
  return hasBackground ? ToQColor(barcode->GetBrushColor()) : Qt::white;
}

void AddContent(QCryptographicHash& hash, TZWDeShapeBase& shape) {
  hash.addData(shape.GetText().toUtf8() + '\0');
  if (shape.HasPicture()) hash.addData(shape.Picture().ImageFileStream());
  if (!shape.Has(TZWDeShapeStyle::zwssIsContainer)) return;
  for (const ShapePtr& member : AsContainer(shape)->Items()) AddContent(hash, *member);
}

// Adds the places of the dots that others hide. Most records do not change them, and then the shape
// needs no new picture.
void AddHiddenDots(QCryptographicHash& hash, const TQLHelper& helper, TZWDeShapeBase& shape) {
  const double zoom = ZoomOf(helper);
  const TRectF whole = PaintedBox(helper, shape).Intersected(LabelOf(helper));
  std::vector<QPoint> hidden;
  for (TZWDeShapeBase* const cover : helper.CoversOf(shape)) {
    TRectF part = PaintedBox(helper, *cover).Intersected(whole);
    if (part.IsEmpty()) continue;
    const QPoint corner(static_cast<int>(part.Left * zoom), static_cast<int>(part.Top * zoom));
    part.Left = static_cast<float>(corner.x() / zoom);
    part.Top = static_cast<float>(corner.y() / zoom);
    const QImage above = PaintCovers(helper, part, shape);
    const QImage below = PaintPart(helper, part, std::array{&shape}, Qt::white);
    FindHiddenDots(below, above, helper.ColorPrinter, [&](int x, int y) {
      hidden.push_back(corner + QPoint(x, y));
      return false;
    });
  }
  hash.addData({reinterpret_cast<const char*>(hidden.data()),
                static_cast<qsizetype>(hidden.size() * sizeof(QPoint))});
}

}  // namespace

double ZoomOf(const TQLHelper& helper) {
  return static_cast<double>(helper.ResolutionX) / ScreenPixelsPerInch;
}

TRectF PaintedBox(const TQLHelper& helper, TZWDeShapeBase& shape) {
  return BoxOf(shape, ZoomOf(helper));
}

QImage PaintPart(const TQLHelper& helper, const TRectF& part,
                 std::span<TZWDeShapeBase* const> shapes, QColor ground) {
  const double zoom = ZoomOf(helper);
  const double correction = static_cast<double>(helper.ResolutionY) / helper.ResolutionX;
  QImage image(
      Dots(part.Width() * zoom), Dots(part.Height() * zoom * correction),
      ground == Qt::transparent ? QImage::Format_ARGB32_Premultiplied : QImage::Format_RGB32);
  if (image.isNull()) throw std::bad_alloc();
  constexpr double kInchesPerMetre = 1 / 0.0254;
  image.setDotsPerMeterX(qRound(helper.ResolutionX * kInchesPerMetre));
  image.setDotsPerMeterY(qRound(helper.ResolutionY * kInchesPerMetre));
  image.fill(ground);

  const TzelDeviceCapsInfo device{.Technology = TzelDeviceCapsInfo::kRasterPrinter,
                                  .LogPixelsX = helper.ResolutionX,
                                  .LogPixelsY = helper.ResolutionY,
                                  .BitsPixel = helper.ColorPrinter ? 0 : 1};
  QPainter canvas(&image);
  canvas.scale(1, correction);
  for (TZWDeShapeBase* const shape : shapes)
    shape->Paint(canvas, -part.Left * zoom, -part.Top * zoom, zoom, 0, &device);
  canvas.end();
  return image;
}

TPointF PictureCorner(TQLHelper& helper, TZWDeShapeBase& shape) {
  TPointF corner = PaintedBox(helper, shape).TopLeft();
  auto* const package = dynamic_cast<TzelPackage*>(&shape);
  if (package && helper.Origins.Has(shape, TOrigin::Link)) {
    const TRectF room = RoomToGrow(*package, ReachOf(helper));
    corner = {std::min(corner.x, room.Left), std::min(corner.y, room.Top)};
  }
  // Anything above or to the left of the label is cut off.
  return InternalUnitsToMM(TPointF(std::max(corner.x, 0.0f), std::max(corner.y, 0.0f)));
}

bool NeedsTwoPictures(const TQLHelper& helper, TZWDeShapeBase& shape) {
  if (!helper.ColorPrinter || helper.OneInkPictures.contains(&shape)) return false;
  if (!shape.Has(TZWDeShapeStyle::zwssPictureColorSplit)) return HasTwoInks(shape);
  const TColor split = ColorsOf(shape).SplitColor();
  if (split == clNone) return false;
  const auto* const text = dynamic_cast<const TzelText*>(&shape);
  return !text || split == text->Font().Color() || split == text->Brush().GetColor() ||
         text->HasSeveralStyles() || text->UseKeyWord();
}

bool ReachesOtherHead(TQLHelper& helper, TZWDeShapeBase& shape) {
  constexpr float kSlack = 0.1f;  // in millimetres, for a frame on the edge
  if (!helper.ColorPrinter) return false;
  auto* const text = dynamic_cast<TzelText*>(&shape);
  // The bounds of a barcode include its quiet zone. So many with a counter seem to leave the label,
  // although all bars lie on it.
  if (helper.Origins.Has(shape, TOrigin::Printer) && !(text && helper.Knows(shape))) return false;
  TRectF bounds = shape.GetBounds();
  if (text) {
    const float zeros = WidthOfLeadingZeros(*text);
    const auto left = static_cast<float>(zeros * ShareLeftOfAnchor(text->Alignment()));
    bounds.Left -= left;
    bounds.Right += zeros - left;
  }
  const TRectF label = LabelOf(helper).Grown(kSlack * CoordsPixelsPerMMConvertValue);
  const float pen = shape.HasPen() ? shape.Pen().Width() * CoordsPixelsPerMMConvertValue : 0;
  const TRectF box = Turned(shape, bounds.Grown(pen / 2));
  // The print heads are side by side, whatever the rotation of the label.
  return helper.PIRotation % 180 == 0 ? box.Left < label.Left || box.Right > label.Right
                                      : box.Top < label.Top || box.Bottom > label.Bottom;
}

TRendered Render(const TQLHelper& helper, TZWDeShapeBase& shape, TPointF corner, bool twoPictures) {
  // Antialiasing is off, because mixed colours at the edges would belong to neither print head.
  const base::ScopeGuard restore(
      [&, before = shape.NoAntialiasing] { shape.NoAntialiasing = before; });
  if (twoPictures && shape.HasPicture() && !shape.Picture().AntiAliasingNeeded())
    shape.NoAntialiasing = true;

  TRendered rendered{.Main = Paint(helper, shape, corner)};
  rendered.Checksum = PictureChecksum(rendered.Main);
  if (twoPictures) {
    rendered.Colored = SplitPicture(rendered.Main, SplitOf(shape));
    if (IsFigure(shape)) ConvertToTints(rendered.Colored);
  } else if (const TZWDePicture* const picture = LowestPicture(shape)) {
    rendered.DitherMode = picture->DitherMode();
  }
  if (IsLineWork(shape) || helper.OneInkPictures.contains(&shape)) {
    MakeSolid(rendered.Main, BlankColor(shape));
    if (twoPictures) MakeSolid(rendered.Colored, BlankColor(shape));
  }
  CorrectLevels(twoPictures ? rendered.Colored : rendered.Main, ColorsOf(shape));
  return rendered;
}

bool CanChange(TQLHelper& helper, TZWDeShapeBase& shape) {
  const auto isLinked = [&](TZWDeShapeBase* object) {
    return helper.Origins.Has(*object, TOrigin::Link);
  };
  return isLinked(&shape) || std::ranges::any_of(helper.CoversOf(shape), isLinked) ||
         std::ranges::any_of(GroundOf(helper, shape), isLinked);
}

QByteArray ContentOf(const TQLHelper& helper, TZWDeShapeBase& shape) {
  QCryptographicHash hash(QCryptographicHash::Sha1);
  AddContent(hash, shape);
  for (TZWDeShapeBase* const below : GroundOf(helper, shape)) AddContent(hash, *below);
  AddHiddenDots(hash, helper, shape);
  return hash.result();
}

}  // namespace orv
