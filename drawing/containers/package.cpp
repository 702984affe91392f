#include "drawing/containers/package.h"

#include "drawing/containers/layer.h"
#include "drawing/geometry/convert.h"
#include "drawing/painting/painter_state.h"
#include "drawing/shapes/look_properties.h"
#include "drawing/shapes/shape_guards.h"

namespace orv {

using enum TZWDeShapeStyle;

const TZWDeShapeClass TZWDePackage::kClass{"TZWDePackage",
                                           [] { return ShapePtr(MakeShape<TZWDePackage>()); }};

namespace {

bool IsGreyed(const TZWDePackage& pack) {
  const TZWDeLayer* const layer = pack.GetLayer();
  return layer && !layer->PrintingAllowed();
}

}  // namespace

TZWDePackage::TZWDePackage() {
  StoreShapeStyle(ShapeStyle() + TZWDeShapeStyles{zwssUsesPicture, zwssUsesBrush});
}

TColor TZWDePackage::GetBrushColor() const {
  return IsGreyed(*this) ? clSilver : Brush().GetColor();
}
TBrushStyle TZWDePackage::GetBrushStyle() const {
  return IsGreyed(*this) ? TBrushStyle::bsBDiagonal : Brush().Style();
}
TColor TZWDePackage::GetPenColor() const {
  return IsGreyed(*this) ? clSilver : Pen().Color();
}

void TZWDePackage::RecalculateBounds(bool force) {
  if (ItemCount() > 0) TZWDeContainer::RecalculateBounds(force);
}

void TZWDePackage::MoveBy(float x, float y) {
  constexpr float kSmallest = 0.1f;
  const TShapeUpdate update(*this);
  for (int i = 0; i < ItemCount(); ++i) GetItem(i)->MoveBy(x, y);
  if (ItemCount() > 0) return RecalculateBounds(true);
  const TRectF r = GetBounds();
  const float width = r.Width() > 0 ? r.Width() : kSmallest;
  const float height = r.Height() > 0 ? r.Height() : kSmallest;
  StoreBounds({r.Left + x, r.Top + y, r.Left + x + width, r.Top + y + height});
  Changed();
}

void TZWDePackage::Resize(float width, float height) {
  constexpr float kSmallest = 0.01f;
  if (ItemCount() > 0) return TZWDeContainer::Resize(width, height);
  if (InPointUpdate()) return;
  const TRectF r = GetBounds();
  StoreBounds(
      {r.Left, r.Top, r.Left + std::max(width, kSmallest), r.Top + std::max(height, kSmallest)});
  if (GetBounds() != r) Changed();
}

void TZWDePackage::PaintFrame(QPainter& canvas, double x, double y, double zoom,
                              const TzelDeviceCapsInfo* device) {
  TRectF box = GetBounds();
  box.Zoom(zoom);
  const TRect r = TRect(TZWDeUtils::Rect(box)).Moved(RoundToEven(x), RoundToEven(y));
  if (HasBrush()) canvas.fillRect(r.ToQt(), ToQBrush(GetBrushColor(), GetBrushStyle()));
  if (!HasPicture() || r.IsEmpty()) return;
  const TPainterState state(canvas);
  canvas.setClipRect(r.ToQt(), Qt::IntersectClip);
  DrawPicture(canvas, r, zoom, device, false);
}

void TZWDePackage::Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
                         const TzelDeviceCapsInfo* device) {
  PaintFrame(canvas, x, y, zoom, device);
  TZWDeContainer::Paint(canvas, x, y, zoom, rotation, device);
}

void TZWDePackage::PaintIn(QPainter& canvas, double x, double y, double zoom, const TRectF& r) {
  if (Extent().Intersects(r)) PaintFrame(canvas, x, y, zoom, nullptr);
  TZWDeContainer::PaintIn(canvas, x, y, zoom, r);
}

void TZWDePackage::SaveToXML(pugi::xml_node node) const {
  TZWDeContainer::SaveToXML(node);
  // The base class has written the brush and pen already, but the file format has them twice for
  // packs.
  if (Has(zwssUsesBrush)) Brush().SaveToXML(node.append_child("Brush"));
  if (Has(zwssUsesPen)) Pen().SaveToXML(node.append_child("Pen"));
}

void TZWDePackage::LoadFromXML(pugi::xml_node node, bool /*keepID*/) {
  Changing();
  const TShapeUpdate update(*this);
  TZWDeContainer::LoadFromXML(node, false);
}

const TPropertyTable& TZWDePackage::Published() const {
  static constexpr TPropertyTable kTable{"TZWDePackage", {&kBrushProperty, 1}};
  return kTable;
}

}  // namespace orv
