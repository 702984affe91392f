// Calculates the positions of a caption's image and text: next to each other, centred in an area.
#pragma once

#include "drawing/geometry/rects.h"

namespace orv {

// The position of the image relative to the text.
enum class TZWDeImageLayout { zwilBottom, zwilLeft, zwilRight, zwilTop };

struct TZWDeCaptionLayout {
  QSize Area;
  QSize Image;  // empty for no image
  QSize Text;   // empty for no text
  TZWDeImageLayout Layout = TZWDeImageLayout::zwilLeft;
  int Indent = 0;  // the gap between image and text when they are side by side

  TRect ImageRect() const { return Place(Image, Text, 1); }
  TRect TextRect() const { return Place(Text, Image, -1); }

 private:
  // Centres image and text together: each is moved from the middle by half of the other's size.
  TRect Place(QSize size, QSize other, int direction) const {
    if (size.isEmpty()) return {};
    int x = (Area.width() - size.width()) / 2;
    int y = (Area.height() - size.height()) / 2;
    if (!other.isEmpty()) {
      const int across = direction * ((other.width() + 2) / 2 + Indent);
      const int down = direction * ((other.height() + 2) / 2);
      switch (Layout) {
        case TZWDeImageLayout::zwilBottom:
          y += down;
          break;
        case TZWDeImageLayout::zwilLeft:
          x -= across;
          break;
        case TZWDeImageLayout::zwilRight:
          x += across;
          break;
        case TZWDeImageLayout::zwilTop:
          y -= down;
          break;
      }
    }
    return {x, y, x + size.width(), y + size.height()};
  }
};

}  // namespace orv
