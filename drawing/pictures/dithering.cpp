#include "drawing/pictures/dithering.h"

#include <vector>

namespace orv {
namespace {

constexpr int kWhite = 255;
// A pixel's error goes to its neighbours in 32 shares:
//         *  8  4
//   2  4  8  4  2
constexpr int kShareBits = 5;

int Brightness(QRgb color) {
  return (qRed(color) * 77 + qGreen(color) * 150 + qBlue(color) * 29) >> 8;
}

// `above` and `errors` are those of the previous and of this row, each with two zeros at both ends.
void DitherRow(const QRgb* pixels, int width, const int* above, int* errors, uchar* bits) {
  int last = 0;
  int beforeLast = 0;
  unsigned byte = 0;
  for (int x = 0; x < width; ++x) {
    const int brightness = Brightness(pixels[x]);
    const int shares = 2 * (above[x] + above[x + 4]) + 4 * (above[x + 1] + above[x + 3]) +
                       8 * above[x + 2] + 4 * beforeLast + 8 * last;
    const bool isPure = brightness == 0 || brightness == kWhite;
    const int wanted = isPure ? brightness : brightness + ((shares + 16) >> kShareBits);
    const int isWhite = wanted > kWhite / 2;
    beforeLast = last;
    last = errors[x + 2] = wanted - isWhite * kWhite;
    byte = byte << 1 | isWhite;
    if (x % 8 == 7) bits[x / 8] = static_cast<uchar>(byte);
  }
  if (width % 8 != 0) bits[width / 8] = static_cast<uchar>(byte << (8 - width % 8));
}

}  // namespace

QImage DitherBurkes(const QImage& image) {
  const bool isDirect =
      image.format() == QImage::Format_RGB32 || image.format() == QImage::Format_ARGB32;
  const QImage source = isDirect ? image : image.convertToFormat(QImage::Format_ARGB32);
  QImage result(source.size(), QImage::Format_Mono);
  if (result.isNull()) return result;
  result.setColorTable({qRgb(0, 0, 0), qRgb(255, 255, 255)});

  std::vector<int> above(static_cast<size_t>(source.width()) + 4);
  std::vector<int> errors = above;
  for (int y = 0; y < source.height(); ++y) {
    DitherRow(reinterpret_cast<const QRgb*>(source.constScanLine(y)), source.width(), above.data(),
              errors.data(), result.scanLine(y));
    above.swap(errors);
  }
  return result;
}

}  // namespace orv
