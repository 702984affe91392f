#include "drawing/pictures/dithering.h"

#include <array>
#include <vector>

namespace orv {
namespace {

constexpr int kWhite = 255;

int Brightness(QRgb color) {
  return (qRed(color) * 77 + qGreen(color) * 150 + qBlue(color) * 29) >> 8;
}

// The share of a pixel's error that another pixel gets, this many columns to the right and rows
// below.
struct TShare {
  int Right;
  int Below;
  int Weight;
};

// The shares for the same row come last, because the next pixel has to wait for them.
template <int kDivisor, TShare... kShares>
struct TErrorDiffusion {
  static QImage Dither(const QImage& image) {
    constexpr int kReach = 3;
    QImage result(image.size(), QImage::Format_Mono);
    if (result.isNull()) return result;
    std::array<std::vector<int>, 4> errors;
    errors.fill(std::vector<int>(static_cast<size_t>(image.width()) + 2 * kReach));
    for (int y = 0; y < image.height(); ++y) {
      const auto row = [&](int above) {
        return errors[static_cast<size_t>(y - above) % errors.size()].data() + kReach;
      };
      DitherRow(reinterpret_cast<const QRgb*>(image.constScanLine(y)), image.width(), row(0),
                row(1), row(2), row(3), result.scanLine(y));
    }
    return result;
  }

 private:
  // Dithers a row. `errors` receives the errors of its pixels. `above`, `above2` and `above3` hold
  // those of the three rows above.
  static void DitherRow(const QRgb* pixels, int width, int* errors, const int* above,
                        const int* above2, const int* above3, uchar* bits) {
    int last = 0;
    int beforeLast = 0;
    unsigned byte = 0;
    for (int x = 0; x < width; ++x) {
      const auto errorOf = [&](int right, int below) {
        if (below == 0) return right == 1 ? last : beforeLast;
        return (below == 1 ? above : below == 2 ? above2 : above3)[x - right];
      };
      const int error = Quotient((... + (kShares.Weight * errorOf(kShares.Right, kShares.Below))));
      const int brightness = Brightness(pixels[x]);
      const bool isPure = brightness == 0 || brightness == kWhite;
      const int wanted = isPure ? brightness : brightness + error;
      const int isWhite = wanted > kWhite / 2;
      beforeLast = last;
      last = errors[x] = wanted - isWhite * kWhite;
      byte = byte << 1 | isWhite;
      if (x % 8 == 7) bits[x / 8] = static_cast<uchar>(byte);
    }
    if (width % 8 != 0) bits[width / 8] = static_cast<uchar>(byte << (8 - width % 8));
  }

  // Divides and rounds to the nearest number. The bias keeps the dividend positive.
  static int Quotient(int sum) {
    constexpr int kBias = 1 << 12;
    return static_cast<int>(static_cast<unsigned>(sum + kDivisor / 2 + kBias * kDivisor) /
                            unsigned{kDivisor}) -
           kBias;
  }
};

using TNearest = TErrorDiffusion<1, TShare{1, 0, 0}>;
using TFloydSteinberg =
    TErrorDiffusion<16, TShare{-1, 1, 3}, TShare{0, 1, 5}, TShare{1, 1, 1}, TShare{1, 0, 7}>;
using TStucki =
    TErrorDiffusion<42, TShare{-2, 2, 1}, TShare{-1, 2, 2}, TShare{0, 2, 4}, TShare{1, 2, 2},
                    TShare{2, 2, 1}, TShare{-2, 1, 2}, TShare{-1, 1, 4}, TShare{0, 1, 8},
                    TShare{1, 1, 4}, TShare{2, 1, 2}, TShare{2, 0, 4}, TShare{1, 0, 8}>;
using TSierra = TErrorDiffusion<32, TShare{-1, 2, 2}, TShare{0, 2, 3}, TShare{1, 2, 2},
                                TShare{-2, 1, 2}, TShare{-1, 1, 4}, TShare{0, 1, 5},
                                TShare{1, 1, 4}, TShare{2, 1, 2}, TShare{2, 0, 3}, TShare{1, 0, 5}>;
using TJarvisJudiceNinke =
    TErrorDiffusion<48, TShare{-2, 2, 1}, TShare{-1, 2, 3}, TShare{0, 2, 5}, TShare{1, 2, 3},
                    TShare{2, 2, 1}, TShare{-2, 1, 3}, TShare{-1, 1, 5}, TShare{0, 1, 7},
                    TShare{1, 1, 5}, TShare{2, 1, 3}, TShare{2, 0, 5}, TShare{1, 0, 7}>;
using TStevensonArce =
    TErrorDiffusion<200, TShare{-3, 3, 5}, TShare{-1, 3, 12}, TShare{1, 3, 12}, TShare{3, 3, 5},
                    TShare{-2, 2, 12}, TShare{0, 2, 26}, TShare{2, 2, 12}, TShare{-3, 1, 12},
                    TShare{-1, 1, 26}, TShare{1, 1, 30}, TShare{3, 1, 16}, TShare{2, 0, 32}>;
using TBurkes = TErrorDiffusion<32, TShare{-2, 1, 2}, TShare{-1, 1, 4}, TShare{0, 1, 8},
                                TShare{1, 1, 4}, TShare{2, 1, 2}, TShare{2, 0, 4}, TShare{1, 0, 8}>;

// The dithering functions, indexed by TDitherMode.
constexpr QImage (*kMethods[])(const QImage&) = {
    TNearest::Dither,           TFloydSteinberg::Dither, TStucki::Dither, TSierra::Dither,
    TJarvisJudiceNinke::Dither, TStevensonArce::Dither,  TBurkes::Dither};

}  // namespace

QImage Dither(const QImage& image, TDitherMode mode) {
  const bool isDirect =
      image.format() == QImage::Format_RGB32 || image.format() == QImage::Format_ARGB32;
  QImage result = kMethods[static_cast<size_t>(mode)](
      isDirect ? image : image.convertToFormat(QImage::Format_ARGB32));
  if (!result.isNull()) result.setColorTable({qRgb(0, 0, 0), qRgb(255, 255, 255)});
  return result;
}

}  // namespace orv
