#include "drawing/layer_manager/layer_rows.h"

#include <algorithm>

namespace orv {
namespace {

void ListShapes(TZWDeListLayer& entry) {
  entry.KnownItemCount = entry.Layer->ItemCount();
  entry.Shapes.clear();
  for (int i = 0; i < entry.KnownItemCount; ++i) {
    if (!entry.Layer->GetItem(i)->Has(TZWDeShapeStyle::zwssDontShowInLayerManager))
      entry.Shapes.push_back(i);
  }
}

}  // namespace

TZWDeShapeBase* TZWDeListLayer::Shape(int index) const {
  if (index < 0 || index >= Count()) return nullptr;
  return Layer->GetItem(Shapes[static_cast<size_t>(index)]);
}

void TLayerRows::Follow(const TZWDeSurface* surface) {
  std::vector<TZWDeListLayer> now;
  for (int i = 0; surface && i < surface->GetLayerCount(); ++i) {
    TZWDeListLayer* const known = Find(surface->GetLayer(i));
    TZWDeListLayer& entry =
        now.emplace_back(known ? std::move(*known) : TZWDeListLayer{surface->GetLayer(i)});
    if (entry.KnownItemCount != entry.Layer->ItemCount()) ListShapes(entry);
  }
  FLayers = std::move(now);
}

TZWDeListLayer* TLayerRows::Find(const TZWDeShapeBase* layer) {
  const auto found = std::ranges::find(FLayers, layer, &TZWDeListLayer::Layer);
  return found == FLayers.end() ? nullptr : &*found;
}

void TLayerRows::SetStale(const TZWDeShapeBase* layer) {
  if (TZWDeListLayer* const entry = Find(layer)) entry->KnownItemCount = -1;
}

void TLayerRows::SetStale() {
  for (TZWDeListLayer& entry : FLayers) entry.KnownItemCount = -1;
}

int TLayerRows::RowCount() const {
  int count = 0;
  for (const TZWDeListLayer& entry : FLayers) count += entry.RowCount();
  return count;
}

int TLayerRows::RankOf(const TZWDeShapeBase& shape) const {
  int caption = 0;
  for (const TZWDeListLayer& entry : FLayers) {
    if (entry.Layer == shape.GetOwner()) {
      const auto place = std::ranges::lower_bound(entry.Shapes, shape.GetIndex());
      if (place == entry.Shapes.end() || *place != shape.GetIndex()) return -1;
      return caption + (entry.Expanded ? 1 + static_cast<int>(place - entry.Shapes.begin()) : 0);
    }
    caption += entry.RowCount();
  }
  return -1;
}

std::vector<TLayerRow> TLayerRows::Page(int top, const TRect& client) const {
  std::vector<TLayerRow> rows;
  int y = 0;
  int layer = 0;
  for (const TZWDeListLayer& entry : FLayers) {
    for (int row = std::max(top, 0); row < entry.RowCount() && y < client.Bottom; ++row) {
      const int bottom = y + (row == 0 ? kCaptionHeight : ShapeHeight);
      const bool isLast = row == entry.RowCount() - 1;
      rows.push_back({layer, row - 1, {0, y, client.Right, bottom}, isLast});
      y = bottom + (isLast ? 1 : 0);
    }
    top -= entry.RowCount();
    ++layer;
  }
  return rows;
}

int TLayerRows::TopShowing(int last, int height) const {
  int end = RowCount();
  int top = last + 1;
  for (auto entry = FLayers.rbegin(); entry != FLayers.rend(); ++entry) {
    const int caption = end - entry->RowCount();
    for (; top > caption; --top) {
      height -= top - 1 == caption ? kCaptionHeight + 1 : ShapeHeight;
      if (height < 0) return std::min(top, last);
    }
    end = caption;
  }
  return 0;
}

}  // namespace orv
