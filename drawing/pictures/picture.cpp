#include "drawing/pictures/picture.h"

#include "drawing/pictures/formats/raster_graphic.h"

namespace orv {

void TPicture::SetGraphic(std::unique_ptr<TGraphic> graphic) {
  FGraphic = std::move(graphic);
  if (OnChange) OnChange();
}

void TPicture::Assign(const TPicture& source) {
  SetGraphic(source.FGraphic ? source.FGraphic->Clone() : nullptr);
}

void TPicture::SetImage(const QImage& image) {
  SetGraphic(std::make_unique<TRasterGraphic>(image));
}

}  // namespace orv
