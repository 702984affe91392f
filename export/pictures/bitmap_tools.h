// Prepares a rendered picture for sending. All functions take images of 32 bits a pixel.
#pragma once

#include <QImage>

namespace orv {

class TzelColorManagementProperties;

// Returns the sum of all pixels, or 0 for a null image. The algorithm must not be changed, although
// it cannot distinguish a picture from its mirror image, because the names of pictures in the
// users' printers contain this checksum.
qint64 PictureChecksum(const QImage& image);

// Returns whether the image contains other colours than black and white.
bool HasHalftones(const QImage& image);

// Removes the pixels of the split colour from `image`, and returns the picture for the colour head.
QImage SplitPicture(QImage& image, const TzelColorManagementProperties& properties);

// Turns every pixel black, so that no halftone breaks letters and thin lines. White ones and those
// of the colour `blank` become white.
void MakeSolid(QImage& image, QColor blank);

// Turns pure colours black and their tints grey, for a ribbon of that colour. Their brightness
// would thin out a pure red.
void ConvertToTints(QImage& image);

// Returns whether the pixel `cover` hides the pixel `dot` below it. Solid pixels with the same ink
// hide nothing.
inline bool IsHidden(QRgb dot, QRgb cover, bool isColorPrinter) {
  constexpr int kHalfOpaque = 128;
  return dot != 0xFFFFFFFF && qAlpha(cover) >= kHalfOpaque &&
         cover != (isColorPrinter ? dot : 0xFF000000);
}
// Calls `found` with the place of each pixel of `image` that `covers` hides, an image of the same
// size. Stops when it returns true, and then returns true as well.
bool FindHiddenDots(const QImage& image, const QImage& covers, bool isColorPrinter, auto&& found) {
  const int width = image.width();
  for (int y = 0; y < image.height(); ++y) {
    const auto* const dots = reinterpret_cast<const QRgb*>(image.constScanLine(y));
    const auto* const above = reinterpret_cast<const QRgb*>(covers.constScanLine(y));
    for (int x = 0; x < width; ++x)
      if (IsHidden(dots[x], above[x], isColorPrinter) && found(x, y)) return true;
  }
  return false;
}
// Makes the pixels white that `covers` hides.
void LeaveOutHidden(QImage& image, const QImage& covers, bool isColorPrinter);

// Whether the colour is nearer to black than to white.
bool IsDark(QRgb color);
// Makes the pixels white that lie on a dark one of `ground`, an image of the same size.
void LeaveOutOnDark(QImage& image, const QImage& ground);

// Applies gamma correction and automatic levels, as far as `properties` switch them on.
void CorrectLevels(QImage& image, const TzelColorManagementProperties& properties);

}  // namespace orv
