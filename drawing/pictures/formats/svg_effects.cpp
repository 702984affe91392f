#include "drawing/pictures/formats/svg_effects.h"

#undef signals  // a word of Qt's and a name in the next header
#include <librsvg/rsvg.h>

#include <QLibrary>
#include <QPainter>
#include <QXmlStreamReader>
#include <cmath>

#include "drawing/painting/painter_state.h"

namespace orv {
namespace {

// Loaded at the first need. Its many libraries would slow down each start of the program.
struct TRsvg {
  static const TRsvg* Find() {
    static TRsvg rsvg;
    return rsvg.Library.isLoaded() ? &rsvg : nullptr;
  }

  template <typename T>
  T Resolve(const char* name) {
    return reinterpret_cast<T>(Library.resolve(name));
  }

  QLibrary Library{QStringLiteral("rsvg-2"), 2};

#define FUNCTION(name) decltype(&::name) name = Resolve<decltype(&::name)>(#name)
  FUNCTION(rsvg_handle_new_from_data);
  FUNCTION(rsvg_handle_set_stylesheet);
  FUNCTION(rsvg_handle_render_document);
  FUNCTION(g_object_unref);
  FUNCTION(cairo_image_surface_create_for_data);
  FUNCTION(cairo_surface_destroy);
  FUNCTION(cairo_create);
  FUNCTION(cairo_destroy);
  FUNCTION(cairo_set_matrix);
#undef FUNCTION
};

// The part of the device that the drawing covers.
QRect CoveredDots(const QPainter& painter, QSizeF size) {
  const QPaintDevice& device = *painter.device();
  return painter.combinedTransform()
      .mapRect(QRectF(QPointF(), size))
      .toAlignedRect()
      .intersected({0, 0, device.width(), device.height()});
}

}  // namespace

bool HasSvgEffects(const QByteArray& file) {
  constexpr std::array kEffects{u"clipPath", u"mask", u"pattern", u"marker", u"filter"};
  if (file.startsWith("\x1F\x8B")) return true;
  for (QXmlStreamReader xml(file); !xml.atEnd();) {
    if (xml.readNext() == QXmlStreamReader::StartElement &&
        std::ranges::find(kEffects, xml.name()) != kEffects.end())
      return true;
  }
  return false;
}

std::function<void(QPainter&)> SvgEffectsPainter(const QByteArray& file, QSizeF size) {
  const TRsvg* const rsvg = TRsvg::Find();
  if (!rsvg) return {};
  // It reads no other files, since it is not told where this one lies.
  const std::shared_ptr<RsvgHandle> drawing(
      rsvg->rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(file.constData()),
                                      static_cast<gsize>(file.size()), nullptr),
      [rsvg](RsvgHandle* handle) {
        if (handle) rsvg->g_object_unref(handle);
      });
  if (!drawing) return {};

  return [=](QPainter& painter) {
    const QRect dots = CoveredDots(painter, size);
    if (dots.isEmpty()) return;
    QImage image(dots.size(), QImage::Format_ARGB32_Premultiplied);
    if (image.isNull()) return;
    image.fill(Qt::transparent);

    // Each sheet is added to those before it, so one without rules would change nothing.
    const bool isSmooth = painter.testRenderHint(QPainter::Antialiasing);
    const std::string_view sheet =
        isSmooth ? "* { shape-rendering: auto }" : "* { shape-rendering: crispEdges }";
    rsvg->rsvg_handle_set_stylesheet(drawing.get(), reinterpret_cast<const guint8*>(sheet.data()),
                                     sheet.size(), nullptr);

    cairo_surface_t* const surface = rsvg->cairo_image_surface_create_for_data(
        image.bits(), CAIRO_FORMAT_ARGB32, image.width(), image.height(),
        static_cast<int>(image.bytesPerLine()));
    cairo_t* const canvas = rsvg->cairo_create(surface);
    const QTransform t = painter.combinedTransform();
    const cairo_matrix_t matrix{t.m11(), t.m12(),           t.m21(),
                                t.m22(), t.dx() - dots.x(), t.dy() - dots.y()};
    rsvg->cairo_set_matrix(canvas, &matrix);
    const RsvgRectangle place{0, 0, size.width(), size.height()};
    rsvg->rsvg_handle_render_document(drawing.get(), canvas, &place, nullptr);
    rsvg->cairo_destroy(canvas);
    rsvg->cairo_surface_destroy(surface);

    const TPainterState state(painter);
    painter.resetTransform();
    painter.drawImage(dots.topLeft(), image);
  };
}

}  // namespace orv
