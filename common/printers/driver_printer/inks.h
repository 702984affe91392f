// Qt's colours, pictures and composition modes in the graphics engine's terms.
#pragma once

#include <QImage>
#include <QPainter>

#include "platform/graphics/device_context.h"

namespace orv {

inline platform::COLORREF ToColorRef(QRgb color) {
  return qRed(color) | qGreen(color) << 8 | qBlue(color) << 16;
}

// The result shares the pixels of the image, so the image must own them.
platform::Picture ToPicture(const QImage& image);

// Modes without a counterpart on paper, such as most that blend, become a plain copy.
platform::Rop2 ToMix(QPainter::CompositionMode mode);

}  // namespace orv
