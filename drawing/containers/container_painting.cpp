// How a container paints its children, and how it shows that it is selected.
#include "drawing/containers/layer.h"
#include "drawing/painting/marks.h"
#include "drawing/shapes/shape_surface.h"

namespace orv {

void TZWDeContainer::Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
                           const TzelDeviceCapsInfo* device) {
  const TZWDeLayer* const layer = AsLayer() ? AsLayer() : GetLayer();
  const TRectF page = layer ? layer->GetPage() : TRectF();
  for (const ShapePtr& item : Items()) {
    // Shapes outside the page are skipped. Without a page, all are painted.
    if (item->Visible() && (page.IsEmpty() || item->Extent().Intersects(page)))
      item->Paint(canvas, x, y, zoom, rotation, device);
  }
}

void TZWDeContainer::PaintIn(QPainter& canvas, double x, double y, double zoom, const TRectF& r) {
  for (const ShapePtr& item : Items()) {
    if (item->Visible() && item->Extent().Intersects(r)) item->PaintIn(canvas, x, y, zoom, r);
  }
}

void TZWDeContainer::DrawSelection(QPainter& canvas, double x, double y, const TZWDeDragPoint& drag,
                                   const TZWDeSelectionData& data, double zoom) {
  DrawSelectedBox(canvas, GetBounds(), x, y, zoom, drag, data);
}

}  // namespace orv
