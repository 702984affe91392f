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
  const auto renderer = std::make_shared<QSvgRenderer>();
  if (!renderer->load(svg.Text)) throw EInvalidGraphic(QStringLiteral("Invalid SVG drawing"));
  if (!svg.FillsItsSize) renderer->setAspectRatioMode(Qt::KeepAspectRatio);
  QSizeF size = renderer->defaultSize();
  if (size.isEmpty()) size = renderer->viewBoxF().size();
  if (size.isEmpty()) throw EInvalidGraphic(QStringLiteral("The SVG drawing has no size"));
  if (size.width() > kLargestSize.width() || size.height() > kLargestSize.height())
    size.scale(kLargestSize, Qt::KeepAspectRatio);
  if (svg.HasEffects) {
    if (auto paint = SvgEffectsPainter(svg.Text, size)) return {size, std::move(paint)};
  }
  return {size, [=](QPainter& painter) { renderer->render(&painter, QRectF(QPointF(), size)); }};
}

TSvgGraphic::TSvgGraphic() : TVectorGraphic(QStringLiteral("TsgSVGImage"), ReadSvg) {}

}  // namespace orv
