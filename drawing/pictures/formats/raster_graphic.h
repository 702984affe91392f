// A picture of pixels: bitmaps, PNG, JPEG and what else Qt's image readers know, PCX and TGA.
#pragma once

#include "drawing/colors/color.h"
#include "drawing/pictures/formats/graphic.h"
#include "drawing/pictures/formats/image_file.h"

namespace orv {

class ORVDRAWENGR_EXPORT TRasterGraphic : public TGraphic {
 public:
  TRasterGraphic() = default;
  // A bitmap.
  explicit TRasterGraphic(const QImage& image) { TakeImage(image, "bmp"); }

  const QImage& Image() const { return FImage; }
  // From now on it is a bitmap, whatever format it was loaded from.
  void SetImage(const QImage& image);

  // Unlike other formats a bitmap without an alpha channel can still be transparent: it then lacks
  // the pixels of this colour.
  TColor TransparentColor() const { return FTransparentColor; }
  void SetTransparentColor(TColor value);

  bool IsBitmap() const { return FFormat == "bmp"; }

  QString ClassName() const override;
  std::unique_ptr<TGraphic> Clone() const override;
  // Goes by the content, not by any name.
  void Load(const QByteArray& file) override;
  Stored Store() const override;
  QSize Size() const override { return FImage.size(); }
  void Draw(QPainter& painter, const QRectF& target) const override;
  void SetTransparent(bool value) override;
  bool SupportsPartialTransparency() const override { return FImage.hasAlphaChannel(); }

 private:
  // One with an alpha channel is transparent from the start.
  void TakeImage(const QImage& image, const QByteArray& format);
  const QImage& Visible() const;
  const QImage& Reduced(QSize size, Qt::TransformationMode mode) const;
  void ForgetDrawn();

  std::shared_ptr<const TImageFile> FFile;  // from which it was loaded, for others to share
  QImage FImage;
  QByteArray FFormat = "bmp";  // the extension of its format
  TColor FTransparentColor = clWhite;
  mutable QImage FVisible;  // what is drawn, made when it is first needed
  // The same with the dots of the last smaller target.
  mutable QImage FReduced;
  mutable Qt::TransformationMode FReducedMode = Qt::FastTransformation;
};

}  // namespace orv
