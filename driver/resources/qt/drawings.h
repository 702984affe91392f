// The driver's own pictures, drawn at whatever size and resolution the screen has.
#pragma once

#include <QColor>
#include <QRect>

#include "driver/resources/interface/window.h"

class QPainter;

namespace thermui {

// Paints a drawing into the largest square that fits into the middle of the area.
void PaintDrawing(QPainter& painter, const QRect& area, Bitmap drawing);

inline QColor ToQColor(uint32_t color) {
  return QColor(color & 0xFF, color >> 8 & 0xFF, color >> 16 & 0xFF);
}

}  // namespace thermui
