#include "common/graphics/levels.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace orv {
namespace {

using enum TgmChannelSelector;

bool IsChannel(int channel) {
  return channel >= 0 && channel < TzelLevels::kChannels;
}

double Bent(double value, float gamma) {
  if (gamma == 0 || value == 0) return value;
  const double bent = std::pow(std::abs(value), 1.0 / gamma);
  return value < 0 ? -bent : bent;
}

// Adds a half and then also rounds, so many entries are one too high. Printed pictures have been
// adjusted to that.
uint8_t TableEntry(double fraction) {
  return static_cast<uint8_t>(std::nearbyint(std::clamp(fraction * 255 + 0.5, 0.0, 255.0)));
}

}  // namespace

TzelLevels::TCurve TzelLevels::Curve(int channel) const {
  return IsChannel(channel) ? FCurves[channel] : TCurve{1, 0, 0, 0, 0};
}

void TzelLevels::SetCurve(int channel, const TCurve& curve) {
  if (IsChannel(channel)) FCurves[channel] = curve;
}

void TzelLevels::Stretch(const TzelGimpHistogram& histogram, bool isColor) {
  if (!isColor) {
    ChannelStretch(histogram, 0);
    return;
  }
  ChannelReset(0);
  for (const int color : {1, 2, 3}) ChannelStretch(histogram, color);
}

// Cuts off 0.6 % of the pixels at either end, as closely as the brightness levels allow.
void TzelLevels::ChannelStretch(const TzelGimpHistogram& histogram, int channel) {
  constexpr double kLeftOut = 0.006;
  TCurve& curve = FCurves[channel];
  curve.Gamma = 1;
  curve.LowOutput = 0;
  curve.HighOutput = 255;
  const double count = histogram.gimp_histogram_get_count(channel, 0, 255);
  if (count == 0) {
    curve.LowInput = curve.HighInput = 0;
    return;
  }
  const auto value = [&](int bin) { return histogram.gimp_histogram_get_value(channel, bin); };
  // Returns the first brightness, counting by `step`, at which one more level would cut off too
  // many pixels.
  const auto limit = [&](int from, int step, int32_t& input) {
    double sum = 0;
    for (int bin = from; bin >= 0 && bin + step >= 0 && bin + step <= 255; bin += step) {
      sum += value(bin);
      const double next = sum + value(bin + step);
      if (std::abs(next / count - kLeftOut) <= std::abs(sum / count - kLeftOut)) continue;
      input = bin + step;
      return;
    }
  };
  limit(0, 1, curve.LowInput);
  limit(255, -1, curve.HighInput);
  // A picture with only two colours, such as black text on white, gives two peaks. Each search then
  // ends at the opposite peak, which would invert the picture.
  if (curve.LowInput > curve.HighInput) std::swap(curve.LowInput, curve.HighInput);
}

double TzelLevels::LUTFunc(int channels, int channel, double value) const {
  if (channel < 0) return value;
  const bool hasColors = channels > 2;
  const bool hasAlpha = channels == 2 || channels == 4;
  for (int at = hasColors ? channel + 1 : channel; at >= 0; at -= channel + 1) {
    if (at == 0 && hasAlpha && channel == channels - 1) return value;
    const TCurve curve = Curve(at);
    value = 255 * value - curve.LowInput;
    if (curve.HighInput != curve.LowInput) value /= curve.HighInput - curve.LowInput;
    value = Bent(value, curve.Gamma);
    value = (value * (curve.HighOutput - curve.LowOutput) + curve.LowOutput) / 255;
  }
  return value;
}

std::array<TzelLevels::TTable, TzelLevels::kChannels> TzelLevels::CalculateTransfers() const {
  std::array<TTable, kChannels> tables;
  for (int channel = 0; channel < kChannels; ++channel) {
    const TCurve& curve = FCurves[channel];
    const int range = curve.HighInput == curve.LowInput ? 1 : curve.HighInput - curve.LowInput;
    for (int i = 0; i < 256; ++i) {
      const double value = std::clamp(double(i - curve.LowInput) / range, 0.0, 1.0);
      tables[channel][i] = TableEntry(Bent(value, curve.Gamma));
    }
  }
  return tables;
}

TzelLevelsTool::TzelLevelsTool(const QImage& source)
    : FSourceBmp(source.convertToFormat(QImage::Format_ARGB32)) {}

void TzelLevelsTool::SetLevelsGamma(float value) {
  TzelLevels::TCurve curve = FLevels.Curve(FChannel);
  curve.Gamma = value;
  FLevels.SetCurve(FChannel, curve);
}

std::vector<TzelLevels::TTable> TzelLevelsTool::LUTSetup(int channels) const {
  std::vector<TzelLevels::TTable> tables(channels);
  for (int channel = 0; channel < channels; ++channel) {
    for (int i = 0; i < 256; ++i)
      tables[channel][i] = TableEntry(FLevels.LUTFunc(channels, channel, i / 255.0));
  }
  return tables;
}

void TzelLevelsTool::Map(QImage& destination, TzelChannelSet channels) const {
  auto tables = LUTSetup(3);
  const bool isGray = channels.Contains(csGrayscale);
  for (const auto color : {csRed, csGreen, csBlue}) {
    auto& table = tables[static_cast<int>(color)];
    if (!isGray && !channels.Contains(color)) std::iota(table.begin(), table.end(), uint8_t{0});
  }
  QImage result = FSourceBmp;
  for (int y = 0; y < result.height(); ++y) {
    auto* const line = reinterpret_cast<QRgb*>(result.scanLine(y));
    for (int x = 0; x < result.width(); ++x) {
      const QRgb pixel = line[x];
      const int gray = tables[2][qBlue(pixel)];
      line[x] = isGray
                    ? qRgba(gray, gray, gray, qAlpha(pixel))
                    : qRgba(tables[0][qRed(pixel)], tables[1][qGreen(pixel)], gray, qAlpha(pixel));
    }
  }
  destination = result;
}

}  // namespace orv
