#include "drawing/pictures/formats/svg_graphic.h"

#include <QSvgRenderer>
#include <QXmlStreamReader>

#include "drawing/pictures/formats/svg_effects.h"

namespace orv {
namespace {

// A drawing that states more keeps its shape but counts as this large.
constexpr QSizeF kLargestSize(8192, 8192);

bool FillsItsSize(const QByteArray& file) {
  QXmlStreamReader xml(file);
  xml.readNextStartElement();
  return xml.attributes().value(QLatin1String("preserveAspectRatio")).startsWith(u"none");
}

}  // namespace

TVectorImage ReadSvg(const QByteArray& file) {
  const auto renderer = std::make_shared<QSvgRenderer>();
  if (!renderer->load(file)) throw EInvalidGraphic(QStringLiteral("Invalid SVG drawing"));
  // The renderer does not read this attribute.
  if (!FillsItsSize(file)) renderer->setAspectRatioMode(Qt::KeepAspectRatio);
  QSizeF size = renderer->defaultSize();
  if (size.isEmpty()) size = renderer->viewBoxF().size();
  if (size.isEmpty()) throw EInvalidGraphic(QStringLiteral("The SVG drawing has no size"));
  if (size.width() > kLargestSize.width() || size.height() > kLargestSize.height())
    size.scale(kLargestSize, Qt::KeepAspectRatio);
  if (HasSvgEffects(file)) {
    if (auto paint = SvgEffectsPainter(file, size)) return {size, std::move(paint)};
  }
  return {size, [=](QPainter& painter) { renderer->render(&painter, QRectF(QPointF(), size)); }};
}

TSvgGraphic::TSvgGraphic() : TVectorGraphic(QStringLiteral("TsgSVGImage"), ReadSvg) {}

}  // namespace orv
