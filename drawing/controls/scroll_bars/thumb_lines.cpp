#include "drawing/controls/scroll_bars/thumb_lines.h"

#include "drawing/colors/color_shades.h"
#include "drawing/painting/pixel_lines.h"

namespace orv {

void DrawThumbLines(QPainter& painter, const TRect& thumb, bool vertical,
                    TZWDeScrollThumbline lines, TColor color, bool darkDashes) {
  using enum TZWDeScrollThumbline;
  const TRect area = thumb.Grown(-3);
  if (lines == zwtlNone || area.IsEmpty()) return;
  const int length = vertical ? area.Height() : area.Width();
  const int thickness = vertical ? area.Width() : area.Height();
  TColor light = zwdGetBtnHighlightOf(color);
  TColor shade = zwdGetBtnShadowOf(color);
  if (lines == zwtlLowered || lines == zwtlDots) std::swap(light, shade);

  const auto fill = [&](int along, int across, int sizeAlong, int sizeAcross, TColor c) {
    const TRect mark = vertical ? TRect(across, along, across + sizeAcross, along + sizeAlong)
                                : TRect(along, across, along + sizeAlong, across + sizeAcross);
    FillRect(painter, mark.Moved(area.Left, area.Top), c);
  };

  switch (lines) {
    case zwtlNone:
      return;
    case zwtlRised:
    case zwtlLowered: {
      const int count = std::min(4, length / 2);
      for (int i = 0; i < count; ++i) {
        const int along = length / 2 - count + 2 * i;
        fill(along, 0, 1, thickness - 1, light);
        fill(along + 1, 1, 1, thickness - 1, shade);
      }
      return;
    }
    case zwtlDots: {
      constexpr int kPitch = 4;
      const int columns = std::min(5, length / kPitch);
      const int rows = std::min(3, thickness / kPitch);
      for (int i = 0; i < columns; ++i) {
        for (int j = 0; j < rows; ++j) {
          const int along = (length - kPitch * columns) / 2 + 1 + kPitch * i;
          const int across = (thickness - kPitch * rows) / 2 + 1 + kPitch * j;
          fill(along, across, 2, 2, light);
          fill(along + 1, across + 1, 1, 1, shade);
        }
      }
      return;
    }
    case zwtlDash:
    case zwtlWideDash: {
      const int size = lines == zwtlDash ? 1 : 2;
      const int count = std::min(4, length / (2 * size));
      const int dash = std::min(thickness - 2, 16);
      for (int i = 0; i < count; ++i)
        fill(length / 2 - count * size + 2 * size * i, (thickness - dash) / 2, size, dash,
             darkDashes ? shade : light);
      return;
    }
  }
}

void DrawKnurl(QPainter& painter, const TRect& area, bool vertical, TColor color) {
  const TColor light = zwdBlendColor(color, 48);
  const TColor shade = zwdGetBtnShadowOf(color);
  for (int y = 0; y < area.Height(); ++y) {
    for (int x = y % 4; x < area.Width(); x += 4)
      DrawPixel(painter, {area.Left + x, area.Top + y},
                (vertical ? y : x) % 2 == 0 ? light : shade);
  }
}

}  // namespace orv
