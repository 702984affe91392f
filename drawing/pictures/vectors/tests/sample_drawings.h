// Sample drawings as other programs write them, and helpers that paint and check them.
#pragma once

#include <gmock/gmock.h>

#include <QImage>
#include <QPainter>

#include "base/scope_guard.h"
#include "base/testing/shell.h"
#include "drawing/pictures/formats/picture_formats.h"
#include "drawing/pictures/formats/vector_graphic.h"
#include "drawing/start.h"

namespace orv::testing {

// Creates a DXF file. `entities` is Python code that adds to the model space `m` of the document
// `d`.
inline QByteArray Dxf(const std::string& entities, const std::string& format = "asc") {
  return QByteArray::fromStdString(base::testing::RunShell(
      "/usr/bin/python3 -",
      "import ezdxf, sys, tempfile\nd = ezdxf.new('R2010', setup=['linetypes'])\n"
      "m = d.modelspace()\n" +
          entities +
          "\nwith tempfile.NamedTemporaryFile() as f:\n"
          "  d.saveas(f.name, fmt='" +
          format +
          "')\n"
          "  sys.stdout.buffer.write(open(f.name, 'rb').read())\n"));
}

// Plot, Wmf and Emf each show a square with the diagonal that rises to the right.
inline QByteArray Plot() {
  return QByteArray::fromStdString(base::testing::RunShell(
      "plot -T hpgl", "#PLOT 2\no\ns 0 0 100 100\nB 1 1 99 99\nl 1 1 99 99\nx\n"));
}

// Packs little-endian numbers of one size.
template <typename T>
QByteArray Numbers(std::initializer_list<T> values) {
  return {reinterpret_cast<const char*>(values.begin()), qsizetype(values.size() * sizeof(T))};
}

// clang-format off
// Each record is its length in words, its function and its arguments.
inline QByteArray Wmf() {
  return Numbers<int16_t>({1, 9, 0x300, 44, 0, 0, 7, 0, 0,   // header
                           5, 0, 0x20B, 0, 0,                // window origin
                           5, 0, 0x20C, 100, 100,            // window extent
                           7, 0, 0x41B, 99, 99, 1, 1,        // rectangle
                           5, 0, 0x214, 100, 0,              // move to
                           5, 0, 0x213, 0, 100,              // line to
                           3, 0, 0});
}

// Each record is its type, its length in bytes and its arguments.
inline QByteArray Emf() {
  return Numbers<int32_t>({1, 88, 0, 0, 100, 100, 0, 0, 2646, 2646, 0x464D4520, 0x10000, 176, 6, 1,
                           0, 0, 0, 1920, 1080, 508, 286,    // header
                           37, 12, INT32_MIN + 7,            // black pen
                           43, 24, 1, 1, 99, 99,             // rectangle, with the default brush
                           27, 16, 0, 100,                   // move to
                           54, 16, 100, 0,                   // line to
                           14, 20, 0, 16, 20});
}
// clang-format on

inline std::unique_ptr<TGraphic> ReadDrawing(const QString& extension, const QByteArray& file) {
  StartDrawing();
  const base::ScopeGuard stop(StopDrawing);
  std::unique_ptr<TGraphic> graphic = GraphicClassForExtension(extension)->Create();
  graphic->Load(file);
  return graphic;
}

// Paints the graphic on white and without antialiasing, as for a printer.
inline QImage Print(const TGraphic& graphic, int side = 101) {
  QImage image(side, side, QImage::Format_RGB32);
  image.fill(Qt::white);
  QPainter painter(&image);
  graphic.Draw(painter, image.rect());
  return image;
}

// Whether there is ink within two dots of a point. Its y counts upwards, as in the drawings.
inline bool HasInkNear(const QImage& image, QPoint point) {
  const QRect near = QRect(point.x() - 2, image.height() - 3 - point.y(), 5, 5) & image.rect();
  for (int y = near.top(); y <= near.bottom(); ++y)
    for (int x = near.left(); x <= near.right(); ++x)
      if (qGray(image.pixel(x, y)) < 128) return true;
  return false;
}

}  // namespace orv::testing
