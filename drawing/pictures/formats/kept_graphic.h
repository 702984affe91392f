// A stored picture that this program cannot read. Its data is kept in the document, and the
// placeholder picture is shown.
#pragma once

#include "drawing/pictures/formats/graphic.h"

namespace orv {

class ORVDRAWENGR_EXPORT TKeptGraphic : public TGraphic {
 public:
  explicit TKeptGraphic(QString className) : FClassName(std::move(className)) {}

  QString ClassName() const override { return FClassName; }
  std::unique_ptr<TGraphic> Clone() const override { return std::make_unique<TKeptGraphic>(*this); }
  void Load(const QByteArray& file) override { FData = file; }
  void LoadStored(const QByteArray& data) override { FData = data; }
  Stored Store() const override { return {FClassName, FData}; }
  QSize Size() const override;
  void Draw(QPainter& painter, const QRectF& target) const override;

 private:
  QString FClassName;
  QByteArray FData;
};

}  // namespace orv
