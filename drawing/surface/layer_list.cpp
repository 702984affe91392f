#include "drawing/surface/layer_list.h"

#include "drawing/surface/surface.h"

namespace orv {

TZWDeLayerList::~TZWDeLayerList() {
  if (FSurface) FSurface->SetLayersList(nullptr);
  while (!FLayers.empty()) Take(Count() - 1);
}

TZWDeLayer* TZWDeLayerList::At(int index) const {
  return index >= 0 && index < Count() ? FLayers[static_cast<size_t>(index)].get() : nullptr;
}

int TZWDeLayerList::IndexOf(const TZWDeLayer* layer) const {
  const auto found = std::ranges::find(FLayers, layer, &LayerPtr::get);
  return found == FLayers.end() ? -1 : static_cast<int>(found - FLayers.begin());
}

LayerPtr TZWDeLayerList::Take(int index) {
  if (!At(index)) return nullptr;
  LayerPtr taken = std::move(FLayers[static_cast<size_t>(index)]);
  FLayers.erase(FLayers.begin() + index);
  return taken;
}

void TZWDeLayerList::Move(int from, int to) {
  if (!At(from) || !At(to)) return;
  LayerPtr moved = Take(from);
  FLayers.insert(FLayers.begin() + to, std::move(moved));
}

void TZWDeLayerList::SetSurface(TZWDeSurface* surface) {
  FSurface = surface;
  for (const LayerPtr& layer : FLayers) layer->SetSurface(surface);
}

}  // namespace orv
