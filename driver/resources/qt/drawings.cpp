#include "driver/resources/qt/drawings.h"

#include <QImage>
#include <QPainter>
#include <QPainterPath>
#include <cmath>

namespace thermui {
namespace {

// Everything here is drawn into a square of this side, with the origin in its middle.
constexpr double kSide = 100;
constexpr QRgb kInk = 0x232629, kBody = 0x4D5761, kAccent = 0x3DAEE9;

void PaintLabel(QPainter& painter, const QRectF& label) {
  painter.setPen(QPen(QColor(kBody), 1));
  painter.setBrush(Qt::white);
  painter.drawRoundedRect(label, 4, 4);
}

// A label as it leaves the printer, with a letter that shows which way up the page lies on it.
void PaintOrientation(QPainter& painter, int quarterTurns) {
  PaintLabel(painter, {-33, -44, 66, 88});
  painter.rotate(-90 * quarterTurns);  // counter-clockwise, as the driver turns a page
  painter.setPen(QPen(QColor(kInk), 6, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
  const QPointF legs[] = {{-17, 21}, {0, -21}, {17, 21}};
  painter.drawPolyline(legs, std::size(legs));
  painter.drawLine(QPointF(-10, 8), QPointF(10, 8));
}

void PaintPrinter(QPainter& painter) {
  painter.setPen(Qt::NoPen);
  painter.setBrush(QColor(kBody));
  painter.drawRoundedRect(QRectF(-40, -42, 80, 56), 7, 7);
  painter.setBrush(QColor(kAccent));
  painter.drawRoundedRect(QRectF(-30, -34, 28, 13), 2, 2);
  for (const double x : {18, 28}) painter.drawEllipse(QPointF(x, -27.5), 3, 3);
  painter.setBrush(QColor(kInk));
  painter.drawRoundedRect(QRectF(-33, -9, 66, 9), 2, 2);
  PaintLabel(painter, {-27, -5, 54, 47});
  double x = -20;
  for (const int width : {2, 1, 3, 1, 1, 2, 1, 3, 2, 1, 1, 3, 1, 2}) {
    painter.fillRect(QRectF(x, 12, width * 0.9, 23), QColor(kInk));
    x += width * 0.9 + 1.4;
  }
  painter.fillRect(QRectF(-20, 3, 26, 3), QColor(kInk));
}

// A lit ball before a ramp of grey: 0 is black, 1 white.
double SampleBrightness(double x, double y) {
  const double radius = std::hypot(x, y);
  if (radius > 0.7) return 0.8 - 0.2 * y;
  return std::clamp(1 - std::hypot(x + 0.25, y + 0.25), 0.0, 1.0);
}

double Threshold(Bitmap kind, int x, int y) {
  constexpr int kClustered[4][4] = {{12, 5, 6, 13}, {4, 0, 1, 7}, {11, 3, 2, 8}, {15, 10, 9, 14}};
  constexpr int kDispersed[4][4] = {{0, 8, 2, 10}, {12, 4, 14, 6}, {3, 11, 1, 9}, {15, 7, 13, 5}};
  if (kind == Bitmap::DitherNone) return 0.5;
  return ((kind == Bitmap::DitherSmooth ? kClustered : kDispersed)[y % 4][x % 4] + 0.5) / 16;
}

QImage DitheredSample(Bitmap kind, int dots) {
  QImage sample(dots, dots, QImage::Format_Grayscale8);
  for (int y = 0; y < dots; ++y) {
    for (int x = 0; x < dots; ++x) {
      const double brightness = SampleBrightness(2.0 * x / dots - 1, 2.0 * y / dots - 1);
      const bool white = brightness > Threshold(kind, x, y);
      sample.scanLine(y)[x] =
          static_cast<uchar>(255 * (kind == Bitmap::DitherScanned ? brightness : white));
    }
  }
  return sample.convertToFormat(QImage::Format_Mono, Qt::DiffuseDither);
}

void PaintDithering(QPainter& painter, const QRect& area, Bitmap kind) {
  constexpr int kPixelsPerDot = 2;
  const int dots = std::min(area.width(), area.height()) / kPixelsPerDot;
  QRect square(0, 0, dots * kPixelsPerDot, dots * kPixelsPerDot);
  square.moveCenter(area.center());
  painter.drawImage(square, DitheredSample(kind, dots));
}

}  // namespace

void PaintDrawing(QPainter& painter, const QRect& area, Bitmap drawing) {
  if (drawing >= Bitmap::DitherDetail) return PaintDithering(painter, area, drawing);
  painter.save();
  painter.setRenderHint(QPainter::Antialiasing);
  painter.translate(QRectF(area).center());
  const double scale = std::min(area.width(), area.height()) / kSide;
  painter.scale(scale, scale);
  if (drawing == Bitmap::AboutBanner) PaintPrinter(painter);
  if (drawing == Bitmap::Portrait) PaintOrientation(painter, 0);
  if (drawing == Bitmap::Landscape) PaintOrientation(painter, 1);
  if (drawing == Bitmap::RotatedPortrait) PaintOrientation(painter, 2);
  if (drawing == Bitmap::RotatedLandscape) PaintOrientation(painter, 3);
  painter.restore();
}

}  // namespace thermui
