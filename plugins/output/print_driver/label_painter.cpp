#include "plugins/output/print_driver/label_painter.h"

#include <QPainter>
#include <QPrinter>

#include "common/errors.h"
#include "common/text/translate.h"
#include "drawing/containers/shape_tree.h"
#include "drawing/painting/painter_state.h"
#include "model/document/objects_db.h"
#include "model/document/roots/package.h"
#include "model/document/roots/printable_object.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {
namespace {

constexpr double kMillimetresPerInch = 25.4;

// Returns whether the printer has only one ink. For printers that are installed in CUPS, Qt always
// reports a depth of 32 bits, so the colour mode is used instead.
bool HasOneInk(const QPaintDevice& printer) {
  const auto* const installed = dynamic_cast<const QPrinter*>(&printer);
  return installed && installed->colorMode() == QPrinter::GrayScale;
}

TzelDeviceCapsInfo CapsOf(const QPaintDevice& printer, int dotsPerInch) {
  return {.Technology = TzelDeviceCapsInfo::kRasterPrinter,
          .LogPixelsX = dotsPerInch,
          .LogPixelsY = dotsPerInch,
          .BitsPixel = HasOneInk(printer) ? 1 : printer.depth(),
          .IsGDIPrinting = true};
}

// Returns a counter-clockwise rotation. The rotated box has its top left corner at the origin, and
// whole dots remain whole dots.
QTransform Turn(int rotation, QSize box) {
  switch ((rotation % 360 + 360) % 360) {
    case 90:
      return QTransform::fromTranslate(0, box.height()).rotate(-90);
    case 180:
      return QTransform::fromTranslate(box.width(), box.height()).rotate(180);
    case 270:
      return QTransform::fromTranslate(box.width(), 0).rotate(90);
    default:
      return {};
  }
}

bool IsPrintedWhole(const TZWDeShapeBase& shape) {
  if (!shape.Visible()) return false;
  if (const auto* const object = dynamic_cast<const TzelPrintableObject*>(&shape))
    return !object->GetInvisible();
  const auto* const package = dynamic_cast<const TzelPackage*>(&shape);
  return package && !package->GetInvisible();
}

}  // namespace

TLabelPainter::TLabelPainter(TzelObjectsDB& label, const TzelPrintQty& qty, int deviceRotation,
                             QPainter& canvas)
    : FLabel(label), FCanvas(canvas) {
  const TzelLayoutProperties& layout = label.LayoutProperties();
  const bool isOverridden = qty.OverrideWidth != 0;
  double width = isOverridden ? qty.OverrideWidth : layout.Width();
  double height = isOverridden ? qty.OverrideHeight : layout.Height();
  if (!isOverridden) GetLayoutSizeAgainstRotation(layout.LayoutOrientation(), 0, width, height);
  const int rotation =
      GetLayoutSizeAgainstRotation(layout.LayoutOrientation(), deviceRotation, width, height);
  FColumns = std::max(isOverridden ? qty.OverrideColumns : layout.LayoutGrid().Columns(), 1);

  // Shapes are painted with square dots in the lower of the two resolutions, and then stretched to
  // the higher one.
  const QPaintDevice& printer = *canvas.device();
  const int dotsPerInch = std::min(printer.logicalDpiX(), printer.logicalDpiY());
  const double dotsPerMM = dotsPerInch / kMillimetresPerInch;
  const QTransform stretch = QTransform::fromScale(double(printer.logicalDpiX()) / dotsPerInch,
                                                   double(printer.logicalDpiY()) / dotsPerInch);
  const QSize box = (QSizeF(width, height) * dotsPerMM).toSize();
  FDeviceCapsInfo = CapsOf(printer, dotsPerInch);
  FZoom = double(dotsPerInch) / ScreenPixelsPerInch;
  FToPaper = Turn(rotation, box) * stretch;
  FMargin = stretch.map(QPointF(layout.Margins().Left(), layout.Margins().Top()) * dotsPerMM);
  FColumnPitch = (width + layout.LayoutGrid().ColumnsGap()) * dotsPerMM * stretch.m11();
  FLabelSize = stretch.mapRect(QRect({}, box)).size();

  if (!qty.ForceTransparentPrinting) return;
  FPicture = QImage(FLabelSize, QImage::Format_RGB32);
  if (FPicture.isNull()) throw Ezel(Tr("The label is too large to be drawn as a picture."));
}

void TLabelPainter::Paint(int column) {
  const QPoint corner = (FMargin + QPointF(FColumnPitch * column, 0)).toPoint();
  if (FPicture.isNull()) return PaintLayers(FCanvas, corner);
  FPicture.fill(Qt::white);
  QPainter picture(&FPicture);
  PaintLayers(picture, {});
  picture.end();
  FCanvas.drawImage(corner, FPicture);
}

void TLabelPainter::PaintLayers(QPainter& canvas, QPoint corner) const {
  const TPainterState state(canvas);
  canvas.translate(corner);
  // Objects may extend beyond their label, so they are clipped to keep them off the neighbouring
  // label.
  if (FColumns > 1) canvas.setClipRect(QRect({}, FLabelSize));
  canvas.setWorldTransform(FToPaper, /*combine=*/true);
  for (const TZWDeLayer* const layer : FLabel.Layers().All()) {
    if (!layer->Visible() || !layer->PrintingAllowed()) continue;
    for (const ShapePtr& shape : MembersOf(*layer)) PaintShape(canvas, *shape);
  }
}

// Prints a shape. Visible members of a hidden group are printed, too.
void TLabelPainter::PaintShape(QPainter& canvas, TZWDeShapeBase& shape) const {
  if (IsPrintedWhole(shape)) return shape.Paint(canvas, 0, 0, FZoom, 0, &FDeviceCapsInfo);
  for (const ShapePtr& member : MembersOf(shape)) PaintShape(canvas, *member);
}

}  // namespace orv
