#include "drawing/pictures/formats/svg_effects.h"

#include <QCache>
#include <QCryptographicHash>
#include <QPainter>
#include <atomic>
#include <mutex>

#include "common/processes/reader.h"
#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "drawing/painting/painter_state.h"
#include "drawing/pictures/formats/vector_graphic.h"

namespace orv {
namespace {

// With more pixels, a mask or filter would need more memory than the renderer may use.
constexpr double kMostDots = 16'000'000;
constexpr double kDotsOfOverview = 1'000'000;

struct TDrawing {
  QByteArray File;
  QSizeF Size;
  QByteArray Hash = QCryptographicHash::hash(File, QCryptographicHash::Blake2b_256);
};

// The pixels that are needed, and the position of the drawing on them.
struct TView {
  QTransform Place;
  QRect Dots;
  bool IsSmooth = true;
};

struct TRendered {
  TBoundedProcess::TEnd End;
  QRect Dots;
  QImage Image = {};  // null when the drawing cannot be read
};

double CountOf(const QRect& dots) {
  return 1.0 * dots.width() * dots.height();
}

TRendered Render(const TDrawing& drawing, const TView& view) {
  const QTransform t = view.Place * QTransform::fromTranslate(-view.Dots.x(), -view.Dots.y());
  QStringList arguments{"drawing", view.IsSmooth ? "auto" : "crispEdges"};
  for (const double number :
       {1.0 * view.Dots.width(), 1.0 * view.Dots.height(), drawing.Size.width(),
        drawing.Size.height(), t.m11(), t.m12(), t.m21(), t.m22(), t.dx(), t.dy()})
    arguments += QString::number(number, 'g', 17);
  const TBoundedProcess::TResult result = Reader(arguments).Run(drawing.File);
  TRendered rendered{result.End, view.Dots};
  if (result.Output.isEmpty()) return rendered;
  const QImage image(reinterpret_cast<const uchar*>(result.Output.constData()), view.Dots.width(),
                     view.Dots.height(), QImage::Format_ARGB32_Premultiplied);
  // A full disk cuts the output short.
  if (image.sizeInBytes() == result.Output.size()) {
    rendered.Image = image.copy();
  } else {
    rendered.End = TBoundedProcess::TEnd::Failed;
  }
  return rendered;
}

// A cache of the last renderings. It helps with the next labels of a job, with scrolling, and with
// other objects that show the same drawing. Starting the renderer takes much longer than painting.
class TRenderedDrawings {
 public:
  // Returns a rendering of the view, or of a similar one that includes the pixels `needed`.
  TRendered Get(const TDrawing& drawing, const TView& view, const QRect& needed) {
    const QByteArray key = KeyOf(drawing, view);
    std::unique_lock lock(FAccess);
    const TRendered* const known = FDrawings.object(key);
    if (known && known->Dots.contains(needed)) return *known;
    // This can take seconds, in which the window has to paint other drawings.
    lock.unlock();
    const TRendered rendered = Render(drawing, view);
    lock.lock();
    // Other failures may pass, such as that of a full disk.
    if (!rendered.Image.isNull() || rendered.End == TBoundedProcess::TEnd::TimedOut)
      FDrawings.insert(key, new TRendered(rendered), 1 + rendered.Image.sizeInBytes());
    return rendered;
  }

 private:
  static constexpr qsizetype kMostBytes = 128 << 20;

  static QByteArray KeyOf(const TDrawing& drawing, const TView& view) {
    constexpr double kStepsOfDot = 100;  // rounding errors are smaller
    const QTransform& t = view.Place;
    QByteArray key = drawing.Hash + (view.IsSmooth ? 's' : 'c');
    for (const double number :
         {drawing.Size.width(), drawing.Size.height(), t.m11(), t.m12(), t.m21(), t.m22(),
          std::round(t.dx() * kStepsOfDot), std::round(t.dy() * kStepsOfDot)})
      key.append(reinterpret_cast<const char*>(&number), sizeof number);
    return key;
  }

  std::mutex FAccess;
  QCache<QByteArray, TRendered> FDrawings{kMostBytes};
};

TRendered GetRendered(const TDrawing& drawing, const TView& view, const QRect& needed) {
  // Never destroyed, since pictures may outlive the end of the program's main function.
  static TRenderedDrawings& drawings = *new TRenderedDrawings;
  return drawings.Get(drawing, view, needed);
}

// Renders the whole drawing without rotation, with about this number of pixels.
TRendered GetWhole(const TDrawing& drawing, double dots) {
  const double scale = std::sqrt(dots / (drawing.Size.width() * drawing.Size.height()));
  const QSize size = (drawing.Size * scale).toSize().expandedTo({1, 1});
  const TView view{QTransform::fromScale(size.width() / drawing.Size.width(),
                                         size.height() / drawing.Size.height()),
                   {{}, size}};
  return GetRendered(drawing, view, view.Dots);
}

class TEffectsPainter {
 public:
  TEffectsPainter(const TDrawing& drawing, const QImage& overview)
      : FDrawing(drawing), FOverview(overview) {}

  void Paint(QPainter& painter) {
    const TPainterState state(painter);
    if (PaintDots(painter)) return;
    const QImage whole = FIsTooComplex ? QImage() : GetWhole(FDrawing, kMostDots).Image;
    FIsTooComplex = whole.isNull();
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    painter.drawImage(QRectF(QPointF(), FDrawing.Size), whole.isNull() ? FOverview : whole);
  }

 private:
  // Paints the drawing at the device's resolution. Returns false when that needs too many dots, too
  // much time or too much memory.
  bool PaintDots(QPainter& painter) {
    QTransform place = painter.combinedTransform();
    // Scrolling moves the drawing by whole pixels. Adding a quarter prevents rounding errors from
    // moving it one more.
    const QPoint shift(qFloor(place.dx() + 0.25), qFloor(place.dy() + 0.25));
    place *= QTransform::fromTranslate(-shift.x(), -shift.y());
    const QRect whole = place.mapRect(QRectF(QPointF(), FDrawing.Size)).toAlignedRect();
    const QPaintDevice& device = *painter.device();
    const QRect window(-shift, QSize(device.width(), device.height()));
    const QRect needed = whole.intersected(window);
    if (needed.isEmpty()) return true;
    if (FIsTooComplex || CountOf(needed) > kMostDots) return false;

    const QMargins margins(window.width() / 2, window.height() / 2, window.width() / 2,
                           window.height() / 2);
    const QRect around = whole.intersected(window.marginsAdded(margins));
    const TView view{place, CountOf(around) > kMostDots ? needed : around,
                     painter.testRenderHint(QPainter::Antialiasing)};
    const TRendered rendered = GetRendered(FDrawing, view, needed);
    FIsTooComplex = rendered.Image.isNull();
    if (FIsTooComplex) return false;
    painter.resetTransform();
    painter.setTransform(painter.combinedTransform().inverted());
    painter.drawImage(rendered.Dots.topLeft() + shift, rendered.Image);
    return true;
  }

  const TDrawing FDrawing;
  const QImage FOverview;
  std::atomic_bool FIsTooComplex = false;
};

}  // namespace

std::function<void(QPainter&)> SvgEffectsPainter(const QByteArray& file, QSizeF size) {
  using enum TBoundedProcess::TEnd;
  constexpr TWait kReadingPicture{N_("Reading the picture...")};
  const TDrawing drawing{file, size};
  const TRendered overview =
      AwaitWorker(kReadingPicture, [drawing] { return GetWhole(drawing, kDotsOfOverview); }).get();
  if (overview.End == NotStarted) {
    throw EUnsupportedGraphic(
        Tr("The program %1 is needed to read this drawing").arg(QStringLiteral("orvreader")), file);
  }
  if (overview.End == TimedOut) ThrowDrawingTooComplex();
  if (overview.End == Failed) ThrowDamagedDrawing();
  if (overview.Image.isNull()) return {};
  const auto painter = std::make_shared<TEffectsPainter>(drawing, overview.Image);
  return [=](QPainter& canvas) { painter->Paint(canvas); };
}

}  // namespace orv
