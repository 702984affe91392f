#include "export/pictures/merged_picture.h"

#include <QPainter>

#include "export/pictures/bitmap_tools.h"

namespace orv {
namespace {

// The name of the field and the first picture.
constexpr char kMergedName[] = "Merged01";

}  // namespace

void TMergedPicture::GetBitmapQuillan() {
  if (FShapes.empty()) return;
  const QByteArray previous = std::exchange(FContent, ChangingContent());
  if (FHelper.CompleteQDef()) {
    FName = kMergedName;
    if (!FHelper.Qty.Preview)
      FStore.WriteImageStream(FStore.Reduce(Compose(), TDitherMode::dmBurkes), FName);
    const QString command = FieldCommand('I', kMergedName) + FHelper.Position(Corner(), 0, false) +
                            (FHelper.ImageAutoload() ? ",1,1,a;" : ";");
    FHelper.Builder().InsertAt(TMark::QtyPosition,
                               CommandLine(u";Merged graphics...") + CommandLine(command, FName));
  } else if (FContent != previous) {
    const QImage image = Compose();
    const QString name = FStore.Send(kMergedName, {image, {}, PictureChecksum(image)});
    if (name != FName) FStore.Erase(std::exchange(FName, name));
    FHelper.ReplaceField(kMergedName, name);
  }
}

TPointF TMergedPicture::Corner() const {
  TPointF corner = PictureCorner(FHelper, *FShapes.front());
  for (TZWDeShapeBase* const shape : FShapes) {
    const TPointF own = PictureCorner(FHelper, *shape);
    corner = {std::min(corner.x, own.x), std::min(corner.y, own.y)};
  }
  return corner;
}

QByteArray TMergedPicture::ChangingContent() const {
  QByteArray content;
  for (TZWDeShapeBase* const shape : FShapes) {
    if (CanChange(FHelper, *shape)) content += ContentOf(FHelper, *shape);
  }
  return content;
}

// Renders the objects one by one, because each has its own colour corrections and halftones.
QImage TMergedPicture::Compose() const {
  const TPointF corner = Corner();
  std::vector<std::pair<QPoint, QImage>> parts;
  QRect whole(0, 0, 1, 1);
  for (TZWDeShapeBase* const shape : FShapes) {
    const TPointF own = PictureCorner(FHelper, *shape);
    const QPointF inches = (own - corner).ToInch().ToQt();
    const TRendered rendered = Render(FHelper, *shape, own, false);
    const auto& [place, image] = parts.emplace_back(
        QPointF(inches.x() * FHelper.ResolutionX, inches.y() * FHelper.ResolutionY).toPoint(),
        FStore.Reduce(rendered.Main, rendered.DitherMode).convertToFormat(QImage::Format_RGB32));
    whole |= QRect(place, image.size());
  }
  // A copy keeps the resolution of the image.
  QImage merged = parts.front().second.copy(whole);
  merged.fill(Qt::white);
  QPainter canvas(&merged);
  // A printer combines the ink of all pictures, so the white of one picture does not hide another.
  canvas.setCompositionMode(QPainter::CompositionMode_Darken);
  for (const auto& [place, image] : parts) canvas.drawImage(place, image);
  canvas.end();
  return merged;
}

}  // namespace orv
