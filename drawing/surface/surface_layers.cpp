// The layers of a surface: adding and removing them, their order, and the active layer.
#include "drawing/surface/surface.h"

namespace orv {

void TZWDeSurface::SetLayersList(TZWDeLayerList* value) {
  TZWDeLayerList& list = value ? *value : FOwnLayers;
  if (&list == FLayers) return;
  const TSurfaceUpdate update(*this);
  if (list.Surface()) list.Surface()->SetLayersList(nullptr);
  TZWDeLayerList& before = *std::exchange(FLayers, &list);
  const bool hadActiveLayer = std::exchange(FActiveLayer, nullptr) != nullptr;
  before.SetSurface(nullptr);
  list.SetSurface(this);
  FIndexes.clear();
  if (FDestroying) return;
  for (int i = before.Count() - 1; i >= 0; --i) DoLayerRemoved(*before.At(i));
  Changed(true);
  SetActiveLayer(GetLayer(0));
  if (hadActiveLayer && !FActiveLayer) ActiveLayerChanged();
}

bool TZWDeSurface::Exists(const TZWDeShapeBase* shape) const {
  if (!shape || shape->GetSurface() != this) return false;
  const auto* const layer = dynamic_cast<const TZWDeLayer*>(shape);
  return FLayers->IndexOf(layer ? layer : shape->GetLayer()) >= 0;
}

TZWDeLayer* TZWDeSurface::Insert(int index, LayerPtr&& layer) {
  if (!layer || index < 0 || index > GetLayerCount()) return nullptr;
  TZWDeLayer& added = *layer;
  FLayers->Add(std::move(layer));
  FLayers->Move(GetLayerCount() - 1, index);
  added.SetSurface(this);
  Changed(true);
  Notify(&TZWDeSurface::DoLayerInserted, &TZWDeSurfaceClient::DoInsertLayer, OnInsertLayer, added);
  if (!FActiveLayer) SetActiveLayer(GetLayer(0));
  return &added;
}

LayerPtr TZWDeSurface::Extract(TZWDeLayer& layer) {
  LayerPtr extracted = FLayers->Take(IndexOf(layer));
  if (!extracted) return nullptr;
  layer.SetSurface(nullptr);
  FIndexes.clear();
  Changed(true);
  // This comes first, so that no listener finds the removed layer active.
  if (&layer == FActiveLayer) {
    FActiveLayer = ChooseLayer(nullptr);
    ActiveLayerChanged();
  }
  Notify(&TZWDeSurface::DoLayerRemoved, &TZWDeSurfaceClient::DoRemoveLayer, OnRemoveLayer, layer);
  return extracted;
}

void TZWDeSurface::Delete(int index) {
  if (TZWDeLayer* const layer = GetLayer(index)) Remove(*layer);
}

void TZWDeSurface::Clear() {
  const TSurfaceUpdate update(*this);
  while (GetLayerCount() > 0) Delete(GetLayerCount() - 1);
}

void TZWDeSurface::MoveLayer(TZWDeLayer& layer, int newIndex) {
  const int index = IndexOf(layer);
  if (index < 0 || index == newIndex || !GetLayer(newIndex)) return;
  FLayers->Move(index, newIndex);
  Notify(&TZWDeSurface::DoLayerReordered, &TZWDeSurfaceClient::DoReorderLayer, OnReorderLayer,
         layer, index, newIndex);
  FLayerBuffer.SetStale();
  LayerChanged(layer);
}

TZWDeLayer* TZWDeSurface::ChooseLayer(const TZWDeLayer* wanted) const {
  const auto isUsable = [](const TZWDeLayer& layer) {
    return layer.Visible() && !layer.Locked() && !layer.InDestroy();
  };
  const int start = FLayers->IndexOf(wanted);
  for (int i = std::max(start, 0); i < GetLayerCount(); ++i) {
    if (isUsable(*GetLayer(i))) return GetLayer(i);
  }
  for (int i = start - 1; i >= 0; --i) {
    if (isUsable(*GetLayer(i))) return GetLayer(i);
  }
  for (int i = GetLayerCount() - 1; i >= 0; --i) {
    if (GetLayer(i)->Locked() && !GetLayer(i)->InDestroy()) return GetLayer(i);
  }
  return nullptr;
}

void TZWDeSurface::SetActiveLayer(TZWDeLayer* value) {
  if (value && value->GetSurface() != this) return;
  TZWDeLayer* const layer = value ? ChooseLayer(value) : nullptr;
  if (layer == FActiveLayer) return;
  FActiveLayer = layer;
  ActiveLayerChanged();
}

void TZWDeSurface::ActiveLayerChanged() {
  Notify(&TZWDeSurface::DoActiveLayerChanged, &TZWDeSurfaceClient::DoActiveLayerChange,
         OnActiveLayerChange);
}

TZWDeLayer* TZWDeSurface::HandleActiveLayer() {
  if (GetLayerCount() == 0) SetActiveLayer(DoNewLayer());
  return GetActiveLayer();
}

TZWDeLayer* TZWDeSurface::DoNewLayer() {
  return OnNeedNewLayer ? OnNeedNewLayer(*this) : Add(MakeShape<TZWDeLayer>());
}

}  // namespace orv
