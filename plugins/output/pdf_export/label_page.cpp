#include "plugins/output/pdf_export/label_page.h"

#include <QBuffer>
#include <QPainter>
#include <QPdfWriter>

#include "base/late_function.h"
#include "common/errors.h"
#include "common/text/translate.h"
#include "drawing/containers/shape_tree.h"
#include "drawing/painting/painter_state.h"
#include "model/document/formulas/formula.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/boxes/picture.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/printing/printing_state.h"
#include "plugins/output/pdf_export/pdf_finishing.h"

namespace orv {
namespace {

ORV_LATE_FUNCTION("libzelPdfFinishing.so", FinishPdf)

// Returns the rectangle of the paper in millimetres, relative to the label's corner.
QRectF PageOf(const TzelLayoutProperties& layout, TPdfPage page) {
  constexpr double kLeftMargin = 10;
  if (page == TPdfPage::A4) return {-kLeftMargin, 0, 210, 297};
  if (page == TPdfPage::A3) return {-kLeftMargin, 0, 297, 420};
  QSizeF size(layout.Width(), layout.Height());
  GetLayoutSizeAgainstRotation(layout.LayoutOrientation(), 0, size.rwidth(), size.rheight());
  return {{}, size};
}

QRectF Scaled(const QRectF& r, double factor) {
  return {r.topLeft() * factor, r.size() * factor};
}

// Paints the label on a canvas whose origin is the label's corner.
class TPagePainter {
 public:
  TPagePainter(QPainter& canvas, const QRectF& paper, const TPdfOptions& options)
      : FCanvas(canvas), FPaper(Scaled(paper, CoordsPixelsPerMMConvertValue)), FOptions(options) {}

  void PaintBackground(const TZWDePictureProps& picture) {
    const QRectF paper = Scaled(FPaper, FOptions.TextOverSampling());
    if (FOptions.BrushColor != clNone) FCanvas.fillRect(paper, ToQColor(FOptions.BrushColor));
    if (FOptions.PrintBackground && !picture.Empty()) picture.Picture().Draw(FCanvas, paper);
  }

  // Paints the members of a container. Visible members of a hidden group are painted, too.
  void PaintMembers(const TZWDeShapeBase& container) {
    for (const ShapePtr& shape : MembersOf(container)) {
      const auto* const widget = dynamic_cast<const IzelQuillanWidget*>(shape.get());
      if (!MembersOf(*shape).empty())
        PaintMembers(*shape);
      else if (shape->Visible() && !(widget && widget->GetInvisible()))
        PaintShape(*shape);
    }
  }

 private:
  void PaintShape(TZWDeShapeBase& shape) {
    const TPainterState state(FCanvas);
    if (dynamic_cast<TzelPicture*>(&shape) || dynamic_cast<TzelBarcode*>(&shape))
      PaintAsImage(shape);
    else
      shape.Paint(FCanvas, 0, 0, FOptions.TextOverSampling(), 0, nullptr);
  }

  // Paints the shape as an image. Parts outside the paper are omitted.
  void PaintAsImage(TZWDeShapeBase& shape) {
    const double zoom = double(FOptions.ImageResolution()) / ScreenPixelsPerInch;
    const TRectF& extent = shape.Extent();
    const QRectF shown = QRectF(extent.Left, extent.Top, extent.Width(), extent.Height()) & FPaper;
    const QRect pixels = Scaled(shown, zoom).toAlignedRect();
    if (pixels.isEmpty()) return;

    QImage image(pixels.size(), QImage::Format_ARGB32);
    if (image.isNull()) throw Ezel(Tr("A picture is too large for this quality."));
    // The image begins with transparent white, because JPEG compression mixes the colour of
    // transparent pixels with that of their neighbours.
    image.fill(qRgba(255, 255, 255, 0));
    QPainter painter(&image);
    shape.Paint(painter, -pixels.left(), -pixels.top(), zoom, 0, nullptr);
    painter.end();
    FCanvas.drawImage(Scaled(pixels, FOptions.TextOverSampling() / zoom), image);
  }

  QPainter& FCanvas;
  const QRectF FPaper;  // paper rectangle in internal units
  const TPdfOptions& FOptions;
};

// Updates the dates, which may be as old as the last change of the label. The label does not count
// as modified afterwards.
void UpdateDates(TzelObjectsDB& label) {
  const bool wasModified = label.IsModified();
  {
    const TDocumentLock lock(label);
    label.WidgetList().Update();
  }
  label.SetIsModified(wasModified);
}

}  // namespace

QByteArray LabelAsPdf(TzelObjectsDB& label, const TPdfOptions& options) {
  UpdateDates(label);
  CheckFormulas(label.WidgetList());
  const TzelLayoutProperties& layout = label.LayoutProperties();
  const QRectF paper = PageOf(layout, options.Page);
  const QSizeF points = paper.size() * PtMMConvertValue;
  // Qt only supports page sizes in whole points, so the page is slightly too large. The additional
  // strips at the top and right are cut off afterwards.
  const QSize wholePoints(qCeil(points.width()), qCeil(points.height()));

  QBuffer draft;
  draft.open(QIODevice::WriteOnly);
  QPdfWriter writer(&draft);
  writer.setResolution(ScreenPixelsPerInch * options.TextOverSampling());
  writer.setPageSize(QPageSize(wholePoints, {}, QPageSize::ExactMatch));
  writer.setPageMargins({});
  QPainter canvas;
  if (points.isEmpty() || !canvas.begin(&writer)) throw Ezel(Tr("Cannot initialize PDF engine"));
  canvas.setRenderHint(QPainter::LosslessImageRendering);
  const QPointF corner(-paper.left() * PtMMConvertValue, wholePoints.height() - points.height());
  canvas.translate(corner * writer.resolution() / 72);

  const TPrintingState printing(label);
  TPagePainter page(canvas, paper, options);
  page.PaintBackground(label.UserSettings().BackgroundPicture());
  // The PDF contains all visible layers, even if they are excluded from printing.
  for (const TZWDeLayer* const layer : label.Layers().All())
    if (layer->Visible()) page.PaintMembers(*layer);
  canvas.end();
  return FinishPdf(draft.data(), {points, layout.Description(), options.JpegQuality()});
}

}  // namespace orv
