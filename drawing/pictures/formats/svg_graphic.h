// A drawing in SVG, plain or compressed.
#pragma once

#include "drawing/pictures/formats/graphic.h"

class QSvgRenderer;

namespace orv {

class ORVDRAWENGR_EXPORT TSvgGraphic : public TGraphic {
 public:
  QString ClassName() const override;
  std::unique_ptr<TGraphic> Clone() const override;
  void Load(const QByteArray& file) override;
  Stored Store() const override { return {ClassName(), FFile}; }
  QSize Size() const override;
  void Draw(QPainter& painter, const QRectF& target) const override;
  bool SupportsPartialTransparency() const override { return true; }
  bool IsDrawing() const override { return true; }
  void Rotate(double degrees) override { FRotation += degrees; }

 private:
  QByteArray FFile;
  std::shared_ptr<QSvgRenderer> FRenderer;  // never changed once it is loaded
  QSizeF FNaturalSize;
  double FRotation = 0;
};

}  // namespace orv
