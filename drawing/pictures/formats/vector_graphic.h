// A vector drawing: it stays sharp at every size, keeps the bytes of its file, and can be rotated.
#pragma once

#include "drawing/pictures/formats/graphic.h"
#include "drawing/pictures/formats/painting_time.h"

namespace orv {

// Thrown when this computer lacks the program that reads a format. The file itself may be valid.
class EUnsupportedGraphic : public EInvalidGraphic {
 public:
  EUnsupportedGraphic(const QString& message, QByteArray file)
      : EInvalidGraphic(message), File(std::move(file)) {}

  QByteArray File;
};

// The result of reading a file. It never changes, so copies of a graphic share it.
struct TVectorImage {
  QSizeF Size;                           // in pixels, never empty
  std::function<void(QPainter&)> Paint;  // from (0, 0) to Size; may change the painter's state
  TPaintingTime PaintingTime = {};
};

class ORVDRAWENGR_EXPORT TVectorGraphic : public TGraphic {
 public:
  // Throws EInvalidGraphic.
  using TReader = TVectorImage (*)(const QByteArray& file);

  TVectorGraphic(QString className, TReader reader)
      : FClassName(std::move(className)), FReader(reader) {}

  QString ClassName() const override { return FClassName; }
  std::unique_ptr<TGraphic> Clone() const override;
  void Load(const QByteArray& file) override;
  Stored Store() const override { return {FClassName, FFile}; }
  QSize Size() const override;
  void Draw(QPainter& painter, const QRectF& target) const override;
  bool SupportsPartialTransparency() const override { return true; }
  bool IsDrawing() const override { return true; }
  void Rotate(double degrees) override { FRotation += degrees; }

 protected:
  double SecondsToDraw() const override;

 private:
  QString FClassName;
  TReader FReader;
  QByteArray FFile;
  std::shared_ptr<const TVectorImage> FImage;
  double FRotation = 0;
};

// Readers call these to report a drawing that they refuse. Both throw EInvalidGraphic.
[[noreturn]] void ThrowDamagedDrawing();
[[noreturn]] void ThrowDrawingTooComplex();

}  // namespace orv
