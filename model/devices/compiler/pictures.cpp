#include "model/devices/compiler/pictures.h"

#include <QBuffer>
#include <QImage>
#include <QPainter>
#include <QSvgRenderer>
#include <stdexcept>

namespace orv::compiler {
namespace {

constexpr int kJpegQuality = 92;
// The height of the second drawing, relative to the whole picture.
constexpr double kBadgeShare = 0.44;

void Load(QSvgRenderer& drawing, const QDir& folder, const QString& name) {
  if (!drawing.load(folder.filePath(name + QStringLiteral(".svg"))))
    throw std::runtime_error("cannot read the drawing " + name.toStdString());
}

QImage Render(const QDir& folder, const QStringList& layers, int longSide) {
  QSvgRenderer drawing;
  Load(drawing, folder, layers.first());
  QImage image(drawing.viewBox().size().scaled(longSide, longSide, Qt::KeepAspectRatio),
               QImage::Format_ARGB32_Premultiplied);
  image.fill(Qt::transparent);
  QPainter painter(&image);
  drawing.render(&painter);
  if (layers.size() > 1) {
    Load(drawing, folder, layers.last());
    const double side = image.height() * kBadgeShare;
    drawing.render(&painter, QRectF(image.width() - side, image.height() - side, side, side));
  }
  return image;
}

}  // namespace

QByteArray RenderPicture(const QDir& folder, const QString& name, TPictureForm form) {
  const int quality = qstrcmp(form.Format, "JPEG") == 0 ? kJpegQuality : -1;
  QBuffer bytes;
  if (!Render(folder, name.split(u'+'), form.LongSide).save(&bytes, form.Format, quality))
    throw std::runtime_error(std::string("cannot write pictures as ") + form.Format);
  return bytes.data();
}

}  // namespace orv::compiler
