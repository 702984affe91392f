#include "common/graphics/histogram.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>

namespace orv {
namespace {

constexpr int kChannels = 4;
constexpr int kAllColors = 5;

}  // namespace

void TzelGimpHistogram::gimp_histogram_calculate(const QImage& region) {
  const QImage picture = region.convertToFormat(QImage::Format_ARGB32);
  // Integers are needed, because a float cannot count beyond 16 million.
  std::array<std::array<uint32_t, 256>, kChannels> counts{};
  for (int y = 0; y < picture.height(); ++y) {
    const auto* const line = reinterpret_cast<const QRgb*>(picture.constScanLine(y));
    for (int x = 0; x < picture.width(); ++x) {
      const int red = qRed(line[x]);
      const int green = qGreen(line[x]);
      const int blue = qBlue(line[x]);
      ++counts[0][std::max({red, green, blue})];
      ++counts[1][red];
      ++counts[2][green];
      ++counts[3][blue];
    }
  }
  FValues.resize(kChannels);
  for (int channel = 0; channel < kChannels; ++channel)
    std::copy(counts[channel].begin(), counts[channel].end(), FValues[channel].begin());
}

float TzelGimpHistogram::gimp_histogram_get_value(int channel, int bin) const {
  return FValues.at(channel).at(bin);
}

float TzelGimpHistogram::gimp_histogram_get_count(int channel, int start, int end) const {
  if (channel == kAllColors) {
    return gimp_histogram_get_count(1, start, end) + gimp_histogram_get_count(2, start, end) +
           gimp_histogram_get_count(3, start, end);
  }
  start = std::clamp(start, 0, 255);
  end = std::clamp(end, 0, 255);
  if (channel < 0 || channel >= static_cast<int>(FValues.size()) || end < start) return 0;
  const auto& values = FValues[channel];
  return static_cast<float>(std::accumulate(values.begin() + start, values.begin() + end + 1, 0.0));
}

}  // namespace orv
