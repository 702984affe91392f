#include "drawing/pictures/formats/svg_graphic.h"

#include <QSvgRenderer>

#include "drawing/geometry/rotation.h"
#include "drawing/painting/painter_state.h"

namespace orv {
namespace {

// A drawing that states more keeps its shape but counts as this large.
constexpr QSizeF kLargestSize(8192, 8192);

}  // namespace

QString TSvgGraphic::ClassName() const {
  return QStringLiteral("TsgSVGImage");
}

std::unique_ptr<TGraphic> TSvgGraphic::Clone() const {
  return std::make_unique<TSvgGraphic>(*this);
}

void TSvgGraphic::Load(const QByteArray& file) {
  const auto renderer = std::make_shared<QSvgRenderer>();
  if (!renderer->load(file)) throw EInvalidGraphic(QStringLiteral("Invalid SVG drawing"));
  QSizeF size = renderer->defaultSize();
  if (size.isEmpty()) size = renderer->viewBoxF().size();
  if (size.isEmpty()) throw EInvalidGraphic(QStringLiteral("The SVG drawing has no size"));
  if (size.width() > kLargestSize.width() || size.height() > kLargestSize.height())
    size.scale(kLargestSize, Qt::KeepAspectRatio);
  FFile = file;
  FRenderer = renderer;
  FNaturalSize = size;
  FRotation = 0;
}

QSize TSvgGraphic::Size() const {
  if (!FRenderer) return {0, 0};
  return TZWDeUtils::RotatedSize(FNaturalSize, FRotation).toSize().expandedTo({1, 1});
}

void TSvgGraphic::Draw(QPainter& painter, const QRectF& target) const {
  if (!FRenderer) return;
  const QSizeF extent = TZWDeUtils::RotatedSize(FNaturalSize, FRotation);
  const TPainterState state(painter);
  painter.translate(target.center());
  painter.scale(target.width() / extent.width(), target.height() / extent.height());
  painter.rotate(-FRotation);
  FRenderer->render(&painter, QRectF(QPointF(-FNaturalSize.width() / 2, -FNaturalSize.height() / 2),
                                     FNaturalSize));
}

}  // namespace orv
