#include "platform/graphics/raster/palette.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/graphics/raster/color.h"

namespace platform {
namespace {

// How much light of each channel a colour absorbs, compared with white. The densities of
// overlapping inks add up.
struct Density {
  float Red = 0, Green = 0, Blue = 0;

  static Density Of(COLORREF color) {
    return {255.f - float(ChannelOf(color, 0)), 255.f - float(ChannelOf(color, 1)),
            255.f - float(ChannelOf(color, 2))};
  }
  Density operator-(const Density& o) const {
    return {Red - o.Red, Green - o.Green, Blue - o.Blue};
  }
  Density operator*(float factor) const { return {Red * factor, Green * factor, Blue * factor}; }
  float Dot(const Density& o) const { return Red * o.Red + Green * o.Green + Blue * o.Blue; }
  float SquaredLength() const { return Dot(*this); }
};

struct Shares {
  float First = 0, Second = 0;
};

// Returns the factor from 0 to 1 that brings `direction` closest to `wanted`.
float ShareAlong(const Density& wanted, const Density& direction) {
  const float length = direction.SquaredLength();
  return length > 0 ? std::clamp(wanted.Dot(direction) / length, 0.f, 1.f) : 0.f;
}

float ErrorOf(const Density& wanted, const Density& a, const Density& b, Shares shares) {
  return (wanted - a * shares.First - b * shares.Second).SquaredLength();
}

// Returns the point that is closest to `wanted` in the triangle between the paper and the two inks.
Shares NearestShares(const Density& wanted, const Density& a, const Density& b) {
  const float aa = a.SquaredLength(), bb = b.SquaredLength(), ab = a.Dot(b);
  if (const float determinant = aa * bb - ab * ab; determinant > aa * bb * 1e-4f) {
    const Shares inside{(wanted.Dot(a) * bb - wanted.Dot(b) * ab) / determinant,
                        (wanted.Dot(b) * aa - wanted.Dot(a) * ab) / determinant};
    if (inside.First >= 0 && inside.Second >= 0 && inside.First + inside.Second <= 1) return inside;
  }
  const float between = ShareAlong(wanted - a, b - a);
  return std::ranges::min(
      {Shares{ShareAlong(wanted, a), 0}, Shares{0, ShareAlong(wanted, b)}, {1 - between, between}},
      {}, [&](Shares shares) { return ErrorOf(wanted, a, b, shares); });
}

COLORREF Combine(Rop2 operation, COLORREF pen, COLORREF destination) {
  const int truth = operation - R2_BLACK;
  return ((truth & 1 ? ~pen & ~destination : 0) | (truth & 2 ? ~pen & destination : 0) |
          (truth & 4 ? pen & ~destination : 0) | (truth & 8 ? pen & destination : 0)) &
         kWhite;
}

}  // namespace

EnginePalette::EnginePalette(std::span<const COLORREF> colors) : FSize(colors.size()) {
  FColors.fill(kWhite);
  std::ranges::transform(colors, FColors.begin(), [](COLORREF color) { return color & kWhite; });
  for (uint8_t index = 0; index < FSize; ++index)
    if (FColors[index] != kWhite && Find(FColors[index]) == index) FInks.push_back(index);
  FPaper = Nearest(kWhite);
  for (size_t i = 0; i < FTables.size(); ++i) FTables[i] = MakeTable(Rop2(R2_BLACK + i));
}

std::optional<uint8_t> EnginePalette::Find(COLORREF color) const {
  const auto found = std::ranges::find(Colors(), color);
  if (found == Colors().end()) return std::nullopt;
  return uint8_t(found - Colors().begin());
}

uint8_t EnginePalette::Nearest(COLORREF color) const {
  constexpr int kMiddleGray = 128;
  if (HasBlackOnly()) color = LuminanceOf(color) < kMiddleGray ? kBlack : kWhite;
  if (const auto index = Find(color)) return *index;
  const auto distance = [wanted = Density::Of(color)](COLORREF entry) {
    return (Density::Of(entry) - wanted).SquaredLength();
  };
  return uint8_t(std::ranges::min_element(Colors(), {}, distance) - Colors().begin());
}

InkMixture EnginePalette::MixtureFor(COLORREF color) const {
  if (HasBlackOnly()) return {FInks[0], FPaper, 255 - LuminanceOf(color), 0};
  if (color == kBlack || Find(color)) return {Nearest(color), FPaper, 255, 0};

  const Density wanted = Density::Of(color);
  InkMixture best;
  float leastError = std::numeric_limits<float>::max();
  for (size_t i = 0; i < FInks.size(); ++i) {
    for (size_t j = i; j < FInks.size(); ++j) {
      const Density a = Density::Of(FColors[FInks[i]]), b = Density::Of(FColors[FInks[j]]);
      const Shares shares = NearestShares(wanted, a, b);
      const float error = ErrorOf(wanted, a, b, shares);
      if (error >= leastError) continue;
      leastError = error;
      best = {FInks[i], FInks[j], int(std::lround(shares.First * 255)),
              int(std::lround(shares.Second * 255))};
    }
  }
  return best;
}

MixTable EnginePalette::MakeTable(Rop2 operation) const {
  MixTable table{};
  for (size_t pen = 0; pen < FSize; ++pen)
    for (size_t there = 0; there < FSize; ++there)
      table[pen][there] = Nearest(Combine(operation, FColors[pen], FColors[there]));
  return table;
}

}  // namespace platform
