#include "common/printers/driver_printer/inks.h"

namespace orv {

platform::Picture ToPicture(const QImage& image) {
  const bool isBilevel = image.depth() == 1 && image.colorCount() == 2 && !image.hasAlphaChannel();
  // RGB32 images need no conversion, because their bytes are the same as in ARGB32.
  const auto pixels = std::make_shared<const QImage>(
      image.format() == QImage::Format_RGB32
          ? image
          : image.convertToFormat(isBilevel ? QImage::Format_Mono : QImage::Format_ARGB32));
  platform::Picture picture{.Size = {pixels->width(), pixels->height()},
                            .IsBilevel = isBilevel,
                            .Rows = {pixels, pixels->constBits()}};
  for (int i = 0; isBilevel && i < 2; ++i) picture.BilevelColors[i] = ToColorRef(pixels->color(i));
  return picture;
}

platform::Rop2 ToMix(QPainter::CompositionMode mode) {
  using enum platform::Rop2;
  static constexpr std::pair<QPainter::CompositionMode, platform::Rop2> kMixes[] = {
      {QPainter::CompositionMode_Clear, R2_WHITE},
      {QPainter::CompositionMode_Destination, R2_NOP},
      {QPainter::CompositionMode_Multiply, R2_MASKPEN},
      {QPainter::CompositionMode_Darken, R2_MASKPEN},
      {QPainter::RasterOp_SourceOrDestination, R2_MERGEPEN},
      {QPainter::RasterOp_SourceAndDestination, R2_MASKPEN},
      {QPainter::RasterOp_SourceXorDestination, R2_XORPEN},
      {QPainter::RasterOp_NotSourceAndNotDestination, R2_NOTMERGEPEN},
      {QPainter::RasterOp_NotSourceOrNotDestination, R2_NOTMASKPEN},
      {QPainter::RasterOp_NotSourceXorDestination, R2_NOTXORPEN},
      {QPainter::RasterOp_NotSource, R2_NOTCOPYPEN},
      {QPainter::RasterOp_NotSourceAndDestination, R2_MASKNOTPEN},
      {QPainter::RasterOp_SourceAndNotDestination, R2_MASKPENNOT},
      {QPainter::RasterOp_NotSourceOrDestination, R2_MERGENOTPEN},
      {QPainter::RasterOp_SourceOrNotDestination, R2_MERGEPENNOT},
      {QPainter::RasterOp_ClearDestination, R2_BLACK},
      {QPainter::RasterOp_SetDestination, R2_WHITE},
      {QPainter::RasterOp_NotDestination, R2_NOT},
  };
  const auto* const found =
      std::ranges::find(kMixes, mode, [](const auto& row) { return row.first; });
  return found == std::end(kMixes) ? R2_COPYPEN : found->second;
}

}  // namespace orv
