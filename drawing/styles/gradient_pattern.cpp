#include "drawing/styles/gradient_pattern.h"

#include <QHash>
#include <cmath>

#include "drawing/geometry/rounding.h"

namespace orv {
namespace {

// The size of a style's pattern, and a function that returns the index of each pixel's colour.
struct Generator {
  int Width;
  int Height;
  int (*ColorAt)(int x, int y);
};

// Returns the distance from the centre line, which runs between the pixels 180 and 181.
constexpr int FromMiddle(int at) {
  return at <= 180 ? 180 - at : at - 181;
}

int Distance(int dx, int dy) {
  return std::min(RoundToEven(std::hypot(dx, dy)), 255);
}

constexpr Generator kGenerators[] = {
    {0, 0, nullptr},
    // Radial gradients from the centre, the middle of an edge, or a corner.
    {362, 362, [](int x, int y) { return Distance(FromMiddle(x), FromMiddle(y)); }},
    {362, 181, [](int x, int y) { return Distance(FromMiddle(x), y); }},
    {362, 181, [](int x, int y) { return Distance(FromMiddle(x), 180 - y); }},
    {181, 362, [](int x, int y) { return Distance(x, FromMiddle(y)); }},
    {181, 362, [](int x, int y) { return Distance(180 - x, FromMiddle(y)); }},
    {181, 181, [](int x, int y) { return Distance(x, y); }},
    {181, 181, [](int x, int y) { return Distance(180 - x, y); }},
    {181, 181, [](int x, int y) { return Distance(x, 180 - y); }},
    {181, 181, [](int x, int y) { return Distance(180 - x, 180 - y); }},
    // Linear and reflected gradients.
    {256, 1, [](int x, int) { return x; }},
    {1, 256, [](int, int y) { return y; }},
    {1, 512, [](int, int y) { return y <= 255 ? 255 - y : y - 256; }},
    {512, 1, [](int x, int) { return x <= 255 ? 255 - x : x - 256; }},
    // Diagonal gradients.
    {128, 129, [](int x, int y) { return x + y; }},
    {128, 129, [](int x, int y) { return 127 + y - x; }},
    {256, 256, [](int x, int y) { return std::abs(255 - x - y); }},
    {256, 256, [](int x, int y) { return std::abs(x - y); }},
    // Arrows to the left, right, top and bottom.
    {129, 256, [](int x, int y) { return y < 128 ? 255 - y - x : y - x; }},
    {129, 256, [](int x, int y) { return y < 128 ? x - y + 127 : x + y - 128; }},
    {256, 129, [](int x, int y) { return x < 128 ? 255 - y - x : x - y; }},
    {256, 129, [](int x, int y) { return x < 128 ? y - x + 127 : y + x - 128; }},
    // Diamond and butterfly.
    {256, 256,
     [](int x, int y) {
       if (y < 128) return x < 128 ? 255 - y - x : x - y;
       return x < 128 ? y - x : y + x - 255;
     }},
    {256, 256,
     [](int x, int y) {
       if (y < 128) return x < 128 ? x - y + 128 : 383 - y - x;
       return x < 128 ? x + y - 128 : y - x + 128;
     }},
};

// Returns the pattern with colour indices instead of colours. It is the same for all gradients of a
// style.
const QImage& Shape(TZWDeShapeGradientStyle style) {
  static std::array<QImage, std::size(kGenerators)> shapes;
  QImage& shape = shapes[static_cast<size_t>(style)];
  if (!shape.isNull()) return shape;
  const Generator& generator = kGenerators[static_cast<size_t>(style)];
  shape = QImage(generator.Width, generator.Height, QImage::Format_Indexed8);
  for (int y = 0; y < generator.Height; ++y) {
    uchar* const line = shape.scanLine(y);
    for (int x = 0; x < generator.Width; ++x) line[x] = static_cast<uchar>(generator.ColorAt(x, y));
  }
  return shape;
}

// Calculates one colour channel for all 256 indices.
std::array<uint8_t, 256> Ramp(int begin, int end, int shift, int turn) {
  if (shift > 0) begin += MulDiv(end - begin, shift, 100);
  if (shift < 0) end += MulDiv(end - begin, shift, 100);
  const int rise = end - begin;
  std::array<uint8_t, 256> ramp{};
  for (int i = 0; i < 256; ++i) {
    int value = 0;
    if (turn >= 0) {
      // The index at which the colour is reached and the way back begins.
      const int top = 255 - turn;
      value = begin + (i < top || turn == 0 ? i * rise / top : (255 - i) * rise / turn);
    } else {
      const int bottom = -turn;
      value = end - (i <= bottom ? i * rise / bottom : (255 - i) * rise / (255 - bottom));
    }
    ramp[i] = static_cast<uint8_t>(value);
  }
  return ramp;
}

}  // namespace

TZWDeGradientColors GradientColors(TRgb begin, TRgb end, int shift, int rotation) {
  const int turn = MulDiv(255, rotation, 100);
  const auto r = Ramp(begin.R, end.R, shift, turn);
  const auto g = Ramp(begin.G, end.G, shift, turn);
  const auto b = Ramp(begin.B, end.B, shift, turn);
  TZWDeGradientColors colors;
  for (size_t i = 0; i < colors.size(); ++i) colors[i] = {r[i], g[i], b[i]};
  return colors;
}

QImage GradientPattern(TZWDeShapeGradientStyle style, const TZWDeGradientColors& colors) {
  if (style == TZWDeShapeGradientStyle::zwdgsNone ||
      static_cast<size_t>(style) >= std::size(kGenerators))
    return {};
  QList<QRgb> table;
  table.reserve(colors.size());
  for (const TRgb& color : colors) table += qRgb(color.R, color.G, color.B);
  QImage pattern = Shape(style);
  pattern.setColorTable(table);
  return pattern;
}

}  // namespace orv
