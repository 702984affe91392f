// A raster image: bitmaps, PNG, JPEG and whatever else Qt's image readers know, PCX and TGA.
#pragma once

#include "drawing/colors/color.h"
#include "drawing/pictures/formats/graphic.h"
#include "drawing/pictures/formats/image_file.h"

namespace orv {

class ORVDRAWENGR_EXPORT TRasterGraphic : public TGraphic {
 public:
  TRasterGraphic() = default;
  // Creates a bitmap from the image.
  explicit TRasterGraphic(const QImage& image) { TakeImage(image, "bmp"); }

  const QImage& Image() const { return FImage; }
  // Replaces the image. The graphic is a bitmap afterwards, whatever format it was loaded from.
  void SetImage(const QImage& image);

  // The colour whose pixels a transparent bitmap leaves out. Only bitmaps without an alpha channel
  // use it.
  TColor TransparentColor() const { return FTransparentColor; }
  void SetTransparentColor(TColor value);

  bool IsBitmap() const { return FFormat == "bmp"; }

  QString ClassName() const override;
  std::unique_ptr<TGraphic> Clone() const override;
  // Detects the format from the content, not from a file name.
  void Load(const QByteArray& file) override;
  Stored Store() const override;
  QSize Size() const override { return FImage.size(); }
  void Draw(QPainter& painter, const QRectF& target) const override;
  void SetTransparent(bool value) override;
  bool SupportsPartialTransparency() const override { return FImage.hasAlphaChannel(); }

 private:
  // Replaces the image and its format. An image with an alpha channel becomes transparent.
  void TakeImage(const QImage& image, const QByteArray& format);
  const QImage& Visible() const;
  const QImage& Reduced(QSize size, Qt::TransformationMode mode) const;
  void ForgetDrawn();

  std::shared_ptr<const TImageFile> FFile;  // the shared file that FImage was loaded from
  QImage FImage;
  QByteArray FFormat = "bmp";  // the file extension of its format
  TColor FTransparentColor = clWhite;
  mutable QImage FVisible;  // FImage with its transparency applied, made on demand
  // FVisible scaled down to the last target that was much smaller.
  mutable QImage FReduced;
  mutable Qt::TransformationMode FReducedMode = Qt::FastTransformation;
};

}  // namespace orv
