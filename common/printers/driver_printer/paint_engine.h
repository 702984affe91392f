// Passes the drawing commands of QPainter to our graphics engine. All features are declared as
// supported, because Qt would otherwise convert the drawing to pictures.
#pragma once

#include <QPaintEngine>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "common/printers/driver_printer/device_text.h"
#include "platform/graphics/device_context.h"

namespace orv {

// The class that derives from it begins and ends documents and pages.
class TDriverPaintEngine : public QPaintEngine {
 public:
  platform::DeviceContext* Context() const { return FContext.get(); }

  Type type() const override { return User; }
  void updateState(const QPaintEngineState& changed) override;

  void drawPath(const QPainterPath& path) override;
  using QPaintEngine::drawPolygon;
  void drawPolygon(const QPointF* points, int count, PolygonDrawMode mode) override;
  void drawPixmap(const QRectF& target, const QPixmap& pixmap, const QRectF& source) override;
  void drawImage(const QRectF& target, const QImage& image, const QRectF& source,
                 Qt::ImageConversionFlags flags) override;
  void drawTextItem(const QPointF& origin, const QTextItem& item) override;

 protected:
  // `context` may be null, but then painting must not begin.
  explicit TDriverPaintEngine(std::unique_ptr<platform::DeviceContext> context);

  void BeginPainting();
  void FinishPage();

 private:
  using Painting = std::function<void(QPainter&)>;

  // Returns the device context after passing the pending text and the current clip to it.
  platform::DeviceContext& Page();
  void FlushText();
  void CombineClip(Qt::ClipOperation operation, const QPainterPath& path);

  void Fill(const QPainterPath& path);
  void Stroke(const QPainterPath& path);
  // Converts a brush. Returns nullopt for a brush that only Qt can draw, such as a gradient.
  std::optional<platform::Brush> ToBrush(const QBrush& brush) const;
  // Has Qt draw the part of the page, unsmoothed and with the present state.
  QImage Render(const QRect& area, const Painting& paint) const;
  void DrawRendered(const QRectF& bounds, const Painting& paint);

  const std::unique_ptr<platform::DeviceContext> FContext;
  std::vector<platform::FilledPath> FClip;
  bool FClipIsEnabled = true;
  bool FClipHasChanged = false;
  std::optional<TDeviceText> FText;  // pending text, which the next piece may continue
};

}  // namespace orv
