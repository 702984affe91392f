#include "drawing/pictures/formats/svg_effects.h"

#undef signals  // a word of Qt's and a name in the next header
#include <librsvg/rsvg.h>

#include <QLibrary>
#include <QPainter>
#include <QXmlStreamReader>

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

class TEffectsPainter {
 public:
  TEffectsPainter(const TRsvg& rsvg, const QByteArray& file, QSizeF size)
      : FRsvg(rsvg),
        FSize(size),
        // It reads no other files, since it is not told where this one lies.
        FDrawing(rsvg.rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(file.constData()),
                                                static_cast<gsize>(file.size()), nullptr)) {}
  TEffectsPainter(const TEffectsPainter&) = delete;
  ~TEffectsPainter() {
    if (FDrawing) FRsvg.g_object_unref(FDrawing);
  }

  bool CanPaint() const { return FDrawing; }

  void Paint(QPainter& painter) {
    const TView view{painter.combinedTransform(), CoveredDots(painter, FSize),
                     painter.testRenderHint(QPainter::Antialiasing)};
    if (view.Dots.isEmpty()) return;
    if (view != FView) {
      FImage = Render(view);
      FView = view;
    }
    const TPainterState state(painter);
    painter.resetTransform();
    painter.drawImage(view.Dots.topLeft(), FImage);
  }

 private:
  struct TView {
    QTransform Place;
    QRect Dots;
    bool IsSmooth = false;

    bool operator==(const TView&) const = default;
  };

  QImage Render(const TView& view) {
    QImage image(view.Dots.size(), QImage::Format_ARGB32_Premultiplied);
    if (image.isNull()) return image;
    image.fill(Qt::transparent);

    // Each sheet is added to those before it, so one without rules would change nothing.
    const std::string_view sheet =
        view.IsSmooth ? "* { shape-rendering: auto }" : "* { shape-rendering: crispEdges }";
    FRsvg.rsvg_handle_set_stylesheet(FDrawing, reinterpret_cast<const guint8*>(sheet.data()),
                                     sheet.size(), nullptr);

    cairo_surface_t* const surface = FRsvg.cairo_image_surface_create_for_data(
        image.bits(), CAIRO_FORMAT_ARGB32, image.width(), image.height(),
        static_cast<int>(image.bytesPerLine()));
    cairo_t* const canvas = FRsvg.cairo_create(surface);
    const QTransform& t = view.Place;
    const cairo_matrix_t matrix{
        t.m11(), t.m12(), t.m21(), t.m22(), t.dx() - view.Dots.x(), t.dy() - view.Dots.y()};
    FRsvg.cairo_set_matrix(canvas, &matrix);
    const RsvgRectangle place{0, 0, FSize.width(), FSize.height()};
    FRsvg.rsvg_handle_render_document(FDrawing, canvas, &place, nullptr);
    FRsvg.cairo_destroy(canvas);
    FRsvg.cairo_surface_destroy(surface);
    return image;
  }

  const TRsvg& FRsvg;
  const QSizeF FSize;
  RsvgHandle* const FDrawing;
  // Kept, since most labels of a job show the same. A PDF then holds it once, too.
  TView FView;
  QImage FImage;
};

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
  const auto effects = std::make_shared<TEffectsPainter>(*rsvg, file, size);
  if (!effects->CanPaint()) return {};
  return [=](QPainter& painter) { effects->Paint(painter); };
}

}  // namespace orv
