#include "model/document/entries/preview.h"

#include <QPainter>

#include "common/threads/waiter.h"
#include "drawing/containers/shape_tree.h"
#include "drawing/geometry/rounding.h"
#include "drawing/painting/painter_state.h"
#include "model/document/settings/layout_properties.h"
#include "model/document/settings/user_settings.h"

namespace orv {
namespace {

constexpr int kLongerSide = 1000;
// The least width and height of a page in millimetres, since a file may claim any size.
constexpr double kSmallestPage = 0.1;

void PaintObjects(QPainter& canvas, const TZWDeShapeBase& container, QPoint offset, double scale) {
  AwaitEach(kWritingFile, MembersOf(container), [&](const ShapePtr& member) {
    TZWDeShapeBase& shape = *member;
    if (shape.Has(TZWDeShapeStyle::zwssNoPreview)) return;
    if (shape.Visible()) {
      const TPainterState state(canvas);
      shape.Paint(canvas, offset.x(), offset.y(), scale, 0, nullptr);
    } else {
      PaintObjects(canvas, shape, offset, scale);
    }
  });
}

}  // namespace

QImage RenderPreview(const TzelLayersList& layers, const TzelLayoutProperties& layout,
                     const TzelUserSettings& settings) {
  double pageWidth = std::max(layout.PageWidth(), kSmallestPage);
  double pageHeight = std::max(layout.PageHeight(), kSmallestPage);
  GetLayoutSizeAgainstRotation(layout.LayoutOrientation(), 0, pageWidth, pageHeight);
  const auto pixels = [&](double side) {
    return std::max(RoundToEven(kLongerSide * (side / std::max(pageWidth, pageHeight))), 1);
  };
  QImage picture(pixels(pageWidth), pixels(pageHeight), QImage::Format_RGB32);
  picture.fill(ToQColor(settings.LabelColor() == clNone ? clWhite : settings.LabelColor()));

  const double scale = picture.width() / (pageWidth * CoordsPixelsPerMMConvertValue);
  const auto margin = [&](double page, double label) {
    return std::clamp(RoundToEven((page - label) / 2 * scale), -kLongerSide, kLongerSide);
  };
  const TRectF label = layout.OrientedLabel();
  const QPoint offset(margin(pageWidth, label.Width()), margin(pageHeight, label.Height()));

  QPainter canvas(&picture);
  canvas.setRenderHint(QPainter::SmoothPixmapTransform);
  if (!settings.BackgroundPicture().Empty()) {
    settings.BackgroundPicture().Picture().Draw(
        canvas, QRectF(offset, QPointF(picture.width(), picture.height())));
  }
  for (const TZWDeLayer* const layer : layers.All()) {
    if (layer->Visible()) PaintObjects(canvas, *layer, offset, scale);
  }
  canvas.end();
  return picture;
}

}  // namespace orv
