#include "reader/drawing.h"

#undef signals  // a macro of Qt, and a name in the next header
#include <librsvg/rsvg.h>

#include "base/late_function.h"

namespace orv {
namespace {

ORV_LATE_FUNCTION("libgio-2.0.so.0", g_memory_input_stream_new_from_data)
ORV_LATE_FUNCTION("librsvg-2.so.2", rsvg_handle_new_from_stream_sync)
ORV_LATE_FUNCTION("librsvg-2.so.2", rsvg_handle_render_document)
ORV_LATE_FUNCTION("librsvg-2.so.2", rsvg_handle_set_stylesheet)
ORV_LATE_FUNCTION("libcairo.so.2", cairo_create)
ORV_LATE_FUNCTION("libcairo.so.2", cairo_destroy)
ORV_LATE_FUNCTION("libcairo.so.2", cairo_image_surface_create_for_data)
ORV_LATE_FUNCTION("libcairo.so.2", cairo_set_matrix)
ORV_LATE_FUNCTION("libcairo.so.2", cairo_surface_destroy)

const guint8* Bytes(const QByteArray& text) {
  return reinterpret_cast<const guint8*>(text.constData());
}

}  // namespace

QByteArray RenderDrawing(const QByteArray& file, const QStringList& arguments) try {
  // Librsvg does not know the file's folder, so the drawing cannot include other files.
  // Without the flag, it refuses paths and images of more than 10 MB.
  RsvgHandle* const drawing = rsvg_handle_new_from_stream_sync(
      g_memory_input_stream_new_from_data(file.constData(), file.size(), nullptr), nullptr,
      RSVG_HANDLE_FLAG_UNLIMITED, nullptr, nullptr);
  if (!drawing) return {};
  const QByteArray sheet = "* { shape-rendering: " + arguments[0].toLatin1() + " }";
  rsvg_handle_set_stylesheet(drawing, Bytes(sheet), sheet.size(), nullptr);

  const auto number = [&](int index) { return arguments[index].toDouble(); };
  const int width = arguments[1].toInt(), height = arguments[2].toInt();
  QByteArray dots(qsizetype{4} * width * height, '\0');
  cairo_surface_t* const surface = cairo_image_surface_create_for_data(
      reinterpret_cast<uchar*>(dots.data()), CAIRO_FORMAT_ARGB32, width, height, 4 * width);
  cairo_t* const canvas = cairo_create(surface);
  const cairo_matrix_t matrix{number(5), number(6), number(7), number(8), number(9), number(10)};
  cairo_set_matrix(canvas, &matrix);
  const RsvgRectangle place{0, 0, number(3), number(4)};
  rsvg_handle_render_document(drawing, canvas, &place, nullptr);
  // The pixels are only completely written to `dots` after the canvas was destroyed.
  cairo_destroy(canvas);
  cairo_surface_destroy(surface);
  return dots;
} catch (const std::runtime_error&) {
  return {};
}

}  // namespace orv
