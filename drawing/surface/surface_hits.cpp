// The hit tests of a surface.
#include "drawing/geometry/convert.h"
#include "drawing/surface/surface.h"

namespace orv {

TZWDeHitTest TZWDeSurface::HitTest(TPointF p) const {
  TZWDeHitTest hit;
  hit.Test = p;
  const TLayerBounds bounds = LayerBounds();
  if (!TZWDeUtils::Rect(bounds.Client).Contains(p) || !bounds.Page.Contains(p)) return hit;
  hit.HitType = TZWDeHitType::zwhtLayer;
  const TPointF onPage = ClientToPage(p);
  // Shapes whose extent lies up to two units away are tested as well.
  const TRectF around = TRectF::At(onPage).Grown(2);
  for (int i = 0; i < GetLayerCount(); ++i) {
    const TZWDeLayer& layer = *GetLayer(i);
    if (!layer.Visible() || layer.InDestroy()) continue;
    for (TZWDeShapeBase* const shape : ShapesNear(layer, around)) {
      if (!shape->Visible() || shape->InDestroy() || !shape->PointOnShape(onPage, 0, false))
        continue;
      hit.HitType = TZWDeHitType::zwhtShape;
      hit.Shape = shape;
      return hit;
    }
  }
  return hit;
}

TZWDeShapeBase* TZWDeSurface::ShapeAtPos(TPointF p, float fuzz) const {
  for (int i = GetLayerCount() - 1; i >= 0; --i) {
    const TZWDeLayer& layer = *GetLayer(i);
    if (!layer.Visible()) continue;
    if (TZWDeShapeBase* const shape = layer.ShapeAtPos(p, fuzz, true)) return shape;
  }
  return nullptr;
}

std::vector<TZWDeShapeBase*> TZWDeSurface::ShapesNear(const TZWDeLayer& layer,
                                                      const TRectF& area) const {
  auto found = std::ranges::find(FIndexes, &layer, &decltype(FIndexes)::value_type::first);
  if (found == FIndexes.end()) found = FIndexes.emplace(found, &layer, TShapeIndex(layer));
  return found->second.Near(area);
}

}  // namespace orv
