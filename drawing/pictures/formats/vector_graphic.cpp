#include "drawing/pictures/formats/vector_graphic.h"

#include "drawing/geometry/rotation.h"
#include "drawing/painting/painter_state.h"

namespace orv {

std::unique_ptr<TGraphic> TVectorGraphic::Clone() const {
  return std::make_unique<TVectorGraphic>(*this);
}

void TVectorGraphic::Load(const QByteArray& file) {
  FImage = std::make_shared<TVectorImage>(FReader(file));
  FFile = file;
  FRotation = 0;
}

QSize TVectorGraphic::Size() const {
  if (!FImage) return {0, 0};
  return TZWDeUtils::RotatedSize(FImage->Size, FRotation).toSize().expandedTo({1, 1});
}

double TVectorGraphic::SecondsToDraw() const {
  return FImage ? FImage->PaintingTime.SecondsFor(FImage->Size) : 0;
}

void TVectorGraphic::Draw(QPainter& painter, const QRectF& target) const {
  if (!FImage) return;
  const QSizeF extent = TZWDeUtils::RotatedSize(FImage->Size, FRotation);
  const TPainterState state(painter);
  painter.translate(target.center());
  painter.scale(target.width() / extent.width(), target.height() / extent.height());
  painter.rotate(-FRotation);
  painter.translate(-FImage->Size.width() / 2, -FImage->Size.height() / 2);
  FImage->Paint(painter);
}

}  // namespace orv
