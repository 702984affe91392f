// A small framed sample of a colour, line or fill, on white as on a label.
#pragma once

#include <QIcon>
#include <functional>

namespace orv {

// `paint` is called with the rectangle within the frame.
QIcon Swatch(QSize size, const std::function<void(QPainter&, const QRectF&)>& paint);

}  // namespace orv
