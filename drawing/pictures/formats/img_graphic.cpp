#include "drawing/pictures/formats/img_graphic.h"

#include <QMimeData>

#include "base/safe_file.h"
#include "common/files/host_path.h"
#include "drawing/pictures/formats/img_codec.h"

namespace orv {

void TIMGGraphic::LoadFromFile(const QString& fileName) {
  ASCIIMode = fileName.endsWith(QLatin1String(".asc"), Qt::CaseInsensitive);
  Load(QByteArray::fromStdString(base::ReadWholeFile(HostPath(fileName))));
}

std::unique_ptr<TGraphic> TIMGGraphic::Clone() const {
  return std::make_unique<TIMGGraphic>(*this);
}

void TIMGGraphic::Load(const QByteArray& file) {
  const QImage image = DecodeImg(ASCIIMode ? TextToImg(file) : file);
  if (!image.isNull()) SetImage(image);
}

QByteArray TIMGGraphic::Save() const {
  const QByteArray file = EncodeImg(Image());
  return ASCIIMode ? ImgToText(file) : file;
}

void TIMGGraphic::LoadStored(const QByteArray& data) {
  TRasterGraphic bitmap;
  bitmap.LoadStored(data);
  SetImage(bitmap.Image());
}

void TIMGGraphic::SaveToClipboardFormat(QMimeData& data) const {
  if (!IsEmpty()) data.setData(kMimeType, EncodeImg(Image()));
}

void TIMGGraphic::LoadFromClipboardFormat(const QMimeData& data) {
  if (data.hasFormat(kMimeType)) {
    SetImage(DecodeImg(data.data(kMimeType)));
  } else if (data.hasImage()) {
    SetImage(data.imageData().value<QImage>());
  } else {
    throw EImgException(QStringLiteral("Unsupported clipboard format"));
  }
}

void ConvertToGrayScale(QImage& image) {
  if (image.depth() < 24 || image.hasAlphaChannel()) return;
  image.convertTo(QImage::Format_RGB32);
  for (int y = 0; y < image.height(); ++y) {
    QRgb* const line = reinterpret_cast<QRgb*>(image.scanLine(y));
    std::transform(line, line + image.width(), line, [](QRgb color) {
      const int gray = (77 * qRed(color) + 151 * qGreen(color) + 28 * qBlue(color)) / 256;
      return qRgb(gray, gray, gray);
    });
  }
}

}  // namespace orv
