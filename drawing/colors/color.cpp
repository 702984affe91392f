#include "drawing/colors/color.h"

#include <QColor>
#include <array>

namespace orv {
namespace {

// The system's colours by their stored index. They are the same on every desktop and in every
// theme, because labels refer to them too.
constexpr std::array<TRgb, 31> kSystemColors{{
    {200, 200, 200},  // scroll bar
    {0, 0, 0},        // desktop
    {153, 180, 209},  // active caption
    {191, 205, 219},  // inactive caption
    {240, 240, 240},  // menu
    {255, 255, 255},  // window
    {100, 100, 100},  // window frame
    {0, 0, 0},        // menu text
    {0, 0, 0},        // window text
    {0, 0, 0},        // caption text
    {180, 180, 180},  // active border
    {244, 247, 252},  // inactive border
    {171, 171, 171},  // application work space
    {0, 120, 215},    // highlight
    {255, 255, 255},  // highlighted text
    {240, 240, 240},  // button face
    {160, 160, 160},  // button shadow
    {109, 109, 109},  // greyed text
    {0, 0, 0},        // button text
    {0, 0, 0},        // inactive caption text
    {255, 255, 255},  // button highlight
    {105, 105, 105},  // dark shadow
    {227, 227, 227},  // light edge
    {0, 0, 0},        // hint text
    {255, 255, 225},  // hint background
    {0, 0, 0},        // not used
    {0, 102, 204},    // hot text
    {185, 209, 234},  // end of the active caption's gradient
    {215, 228, 242},  // end of the inactive caption's gradient
    {0, 120, 215},    // highlighted menu item
    {240, 240, 240},  // menu bar
}};

}  // namespace

TRgb ColorToRGB(TColor color) {
  const auto bits = static_cast<uint32_t>(color);
  if (bits >> 24 == 0xFF) {
    const size_t index = bits & 0xFF;
    return index < kSystemColors.size() ? kSystemColors[index] : TRgb{};
  }
  return {static_cast<uint8_t>(bits), static_cast<uint8_t>(bits >> 8),
          static_cast<uint8_t>(bits >> 16)};
}

QColor ToQColor(TColor color) {
  if (color == clNone) return Qt::transparent;
  const TRgb rgb = ColorToRGB(color);
  return {rgb.R, rgb.G, rgb.B};
}

TColor FromQColor(const QColor& color) {
  const QRgb rgb = color.rgb();
  return TRgb{static_cast<uint8_t>(qRed(rgb)), static_cast<uint8_t>(qGreen(rgb)),
              static_cast<uint8_t>(qBlue(rgb))};
}

}  // namespace orv
