// Stretches and bends the brightness of a picture's colours.
#pragma once

#include <QImage>
#include <array>
#include <cstdint>
#include <vector>

#include "common/graphics/histogram.h"
#include "common/set.h"
#include "zelcommon_export.h"

namespace orv {

enum class TgmChannelSelector { csRed, csGreen, csBlue, csGrayscale, csAlpha };
using TzelChannelSet = TSet<TgmChannelSelector>;

// The curve of each channel: 0 is that of all colours, 1 red, 2 green, 3 blue, 4 alpha. The inputs
// from LowInput to HighInput are bent by Gamma and spread over the outputs.
class ZELCOMMON_EXPORT TzelLevels {
 public:
  struct TCurve {
    float Gamma = 1;
    int32_t LowInput = 0;
    int32_t HighInput = 255;
    int32_t LowOutput = 0;
    int32_t HighOutput = 255;
  };
  static constexpr int kChannels = 5;

  void Init() { FCurves = {}; }
  void ChannelReset(int channel) { SetCurve(channel, {}); }

  // For a channel beyond the last, Curve returns gamma 1 and 0 for the other values, and SetCurve
  // does nothing.
  TCurve Curve(int channel) const;
  void SetCurve(int channel, const TCurve& curve);

  // Stretches the range of brightness that holds nearly all pixels to 0 to 255: for each colour, or
  // without `isColor` for all together.
  void Stretch(const TzelGimpHistogram& histogram, bool isColor);

  // Returns the new value of a brightness from 0 to 1. With more than two channels, channel 0 is
  // red, and the curve for all colours is applied after that of the channel.
  double LUTFunc(int channels, int channel, double value) const;

  using TTable = std::array<uint8_t, 256>;
  // The lookup table of each channel, from its curve's gamma and input range alone.
  std::array<TTable, kChannels> CalculateTransfers() const;

 private:
  void ChannelStretch(const TzelGimpHistogram& histogram, int channel);

  std::array<TCurve, kChannels> FCurves;
};

// Applies levels to a copy of a picture.
class ZELCOMMON_EXPORT TzelLevelsTool {
 public:
  explicit TzelLevelsTool(const QImage& source);

  const QImage& SourceBitmap() const { return FSourceBmp; }
  TzelLevels& Levels() { return FLevels; }

  bool IsColored() const { return FColored; }
  void SetColored(bool value) { FColored = value; }

  // The channel that LevelsGamma and LevelsChannelReset refer to; 0 at first.
  int Channel() const { return FChannel; }
  void SetChannel(int value) { FChannel = value; }
  float LevelsGamma() const { return FLevels.Curve(FChannel).Gamma; }
  void SetLevelsGamma(float value);

  void LevelsStretch(const TzelGimpHistogram& histogram) { FLevels.Stretch(histogram, FColored); }
  void LevelsChannelReset() { FLevels.ChannelReset(FChannel); }
  void Reset() { FLevels.Init(); }

  // Returns a lookup table for each channel, beginning with red.
  std::vector<TzelLevels::TTable> LUTSetup(int channels) const;

  // Writes the adjusted picture. Alpha and colours that are not in `channels` remain unchanged.
  // With csGrayscale, the adjusted blue value replaces all three colours.
  void Map(QImage& destination, TzelChannelSet channels) const;

 private:
  QImage FSourceBmp;
  TzelLevels FLevels;
  bool FColored = true;
  int FChannel = 0;
};

}  // namespace orv
