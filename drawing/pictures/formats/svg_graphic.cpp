#include "drawing/pictures/formats/svg_graphic.h"

#include <QSvgRenderer>

#include "drawing/pictures/formats/svg_effects.h"
#include "drawing/pictures/formats/svg_file.h"

namespace orv {
namespace {

// The largest size that a drawing can have. A larger one is scaled down to it.
constexpr QSizeF kLargestSize(8192, 8192);

}  // namespace

TVectorImage ReadSvg(const QByteArray& file) {
  const TSvgFile svg = OpenSvg(file);
  if (!svg.FillsItsSize) svg.Renderer->setAspectRatioMode(Qt::KeepAspectRatio);
  QSizeF size = svg.Size;
  if (size.isEmpty()) throw EInvalidGraphic(QStringLiteral("The SVG drawing has no size"));
  if (size.width() > kLargestSize.width() || size.height() > kLargestSize.height())
    size.scale(kLargestSize, Qt::KeepAspectRatio);
  if (svg.HasEffects) {
    if (auto paint = SvgEffectsPainter(svg.Text, size)) return {size, std::move(paint)};
  }
  svg.CheckPaintingTime({});
  const auto paint = [=, renderer = svg.Renderer](QPainter& painter) {
    renderer->render(&painter, QRectF(QPointF(), size));
  };
  return {size, paint, svg.PaintingTime};
}

TSvgGraphic::TSvgGraphic() : TVectorGraphic(QStringLiteral("TsgSVGImage"), ReadSvg) {}

}  // namespace orv
