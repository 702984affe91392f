// A picture that contains a graphic of any format, or none, and reports its changes.
#pragma once

#include "drawing/pictures/formats/graphic.h"

namespace orv {

class ORVDRAWENGR_EXPORT TPicture {
 public:
  TPicture() = default;
  TPicture(const TPicture&) = delete;
  TPicture& operator=(const TPicture&) = delete;

  // The graphic, null when the picture is empty. Changes made through this pointer don't fire
  // OnChange.
  TGraphic* Graphic() { return FGraphic.get(); }
  const TGraphic* Graphic() const { return FGraphic.get(); }
  void SetGraphic(std::unique_ptr<TGraphic> graphic);
  // Takes over a copy of the source's graphic.
  void Assign(const TPicture& source);
  // Replaces the graphic by a bitmap of the image.
  void SetImage(const QImage& image);

  // The size in pixels, 0 without a graphic.
  int Width() const { return FGraphic ? FGraphic->Size().width() : 0; }
  int Height() const { return FGraphic ? FGraphic->Size().height() : 0; }
  bool IsEmpty() const { return !FGraphic || FGraphic->IsEmpty(); }

  void Draw(QPainter& painter, const QRectF& target) const {
    if (FGraphic) FGraphic->Draw(painter, target);
  }

  std::function<void()> OnChange;

 private:
  std::unique_ptr<TGraphic> FGraphic;
};

}  // namespace orv
