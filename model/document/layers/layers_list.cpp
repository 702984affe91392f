#include "model/document/layers/layers_list.h"

#include "common/text/translate.h"
#include "drawing/editor/undo/editor_undo.h"

namespace orv {
namespace {

// Returns whether undo is not notified of the shape's destruction, because of a notify lock.
bool IsLockedForUndo(const TZWDeShapeBase& shape) {
  return shape.GetNotifyLocked() || (shape.GetOwner() && IsLockedForUndo(*shape.GetOwner()));
}

}  // namespace

TzelLayersList::TzelLayersList(IzelDocument& document) : FDocument(document), FObjects(document) {
  // Layers can also be added and removed through the surface.
  FClient.OnInsertLayer = [this](TZWDeSurface&, TZWDeShapeBase& shape) {
    auto* const layer = dynamic_cast<TzelLayer*>(&shape);
    if (!layer || layer->FList == this) return;
    Adopt(*layer);
    if (OnNewLayer) OnNewLayer(*layer);
  };
  FClient.OnRemoveLayer = [this](TZWDeSurface&, TZWDeShapeBase& shape) {
    if (auto* const layer = dynamic_cast<TzelLayer*>(&shape)) Release(*layer);
  };
  FClient.OnActiveLayerChange = [this](TZWDeSurface& surface) {
    Activate(surface.GetActiveLayer());
  };
}

TzelLayersList::~TzelLayersList() {
  OnActiveLayerChange = nullptr;
  Clear();
  SetSurface(nullptr);
}

void TzelLayersList::SetSurface(TZWDeSurface* value) {
  if (value == Surface()) return;
  TZWDeLayer* const active = ActiveLayer();
  if (FClient.Sender()) FClient.Sender()->UnRegisterClient(FClient);
  if (TZWDeSurface* const before = Surface()) {
    before->OnNeedNewLayer = nullptr;
    before->SetLayersList(nullptr);
  }
  FActiveLayer = active;
  if (!value) return;

  const TSurfaceUpdate update(*value);
  value->SetLayersList(&FLayers);
  if (active) value->SetActiveLayer(active);
  value->OnNeedNewLayer = [this](TZWDeSurface&) { return GetLayer(NewLayer()); };
  value->RegisterClient(FClient);
}

std::vector<TZWDeLayer*> TzelLayersList::All() const {
  std::vector<TZWDeLayer*> layers;
  for (int i = 0; i < GetCount(); ++i) layers.push_back(GetLayer(i));
  return layers;
}

TZWDeLayer* TzelLayersList::GetLayerByName(const QString& name) const {
  for (TZWDeLayer* const layer : All()) {
    if (layer->Name().compare(name, Qt::CaseInsensitive) == 0) return layer;
  }
  return nullptr;
}

int TzelLayersList::GetObjectsCount() const {
  int count = 0;
  for (const TZWDeLayer* const layer : All()) count += layer->ItemCount();
  return count;
}

void TzelLayersList::Adopt(TzelLayer& layer) {
  layer.FList = this;
  layer.ObjectsDB = &FDocument;
  for (int i = 0; i < layer.ItemCount(); ++i) FObjects.Enter(*layer.GetItem(i));
}

void TzelLayersList::Release(TzelLayer& layer) {
  for (int i = layer.ItemCount() - 1; i >= 0; --i) FObjects.Leave(*layer.GetItem(i));
  layer.FList = nullptr;
  layer.ObjectsDB = nullptr;
}

int TzelLayersList::Add(TzelLayerPtr layer) {
  if (!layer) return 0;
  const int index = GetCount();
  TzelLayer& added = *layer;
  Adopt(added);
  if (Surface()) {
    Surface()->Add(std::move(layer));
  } else {
    FLayers.Add(std::move(layer));
    if (!ActiveLayer()) FActiveLayer = GetLayer(0);
  }
  if (OnNewLayer) OnNewLayer(added);
  return index;
}

int TzelLayersList::NewLayer() {
  const QString word = Tr("Layer");
  const auto count = std::ranges::count_if(All(), [&](const TZWDeLayer* layer) {
    return layer->Name().startsWith(word, Qt::CaseInsensitive);
  });
  TzelLayerPtr layer = MakeShape<TzelLayer>();
  layer->SetName(word + QString::number(count + 1));
  return Add(std::move(layer));
}

void TzelLayersList::Delete(int index) {
  if (Surface()) return Surface()->Delete(index);
  FLayers.Take(index);
  if (!ActiveLayer()) FActiveLayer = GetLayer(0);
}

void TzelLayersList::Clear() {
  const TSurfaceUpdate update(Surface());
  while (GetCount() > 0) Delete(GetCount() - 1);
}

TZWDeLayer* TzelLayersList::ActiveLayer() const {
  return Surface() ? Surface()->GetActiveLayer() : GetLayer(IndexOf(FActiveLayer));
}

TZWDeLayer* TzelLayersList::GetActiveLayer() {
  if (!Surface() && !ActiveLayer()) FActiveLayer = GetLayer(GetCount() > 0 ? 0 : NewLayer());
  return ActiveLayer();
}

void TzelLayersList::Activate(TZWDeLayer* layer) {
  if (std::exchange(FActiveLayer, layer) != layer && OnActiveLayerChange) OnActiveLayerChange();
}

void TzelLayersList::SetActiveLayer(TZWDeLayer* value) {
  if (Surface()) return Surface()->SetActiveLayer(value);
  if (IndexOf(value) >= 0) Activate(value);
}

void TzelLayersList::SetActiveLayerByID(uint32_t id) {
  const std::vector<TZWDeLayer*> layers = All();
  const auto found = std::ranges::find(layers, id, &TZWDeLayer::ID);
  if (found != layers.end()) SetActiveLayer(*found);
}

void TzelLayersList::BeginUpdate() {
  if (Surface()) Surface()->BeginUpdate();
  for (int i = 0; i < GetCount(); ++i) GetLayer(i)->BeginUpdate();
}

void TzelLayersList::EndUpdate() {
  for (int i = GetCount() - 1; i >= 0; --i) {
    if (TZWDeLayer* const layer = GetLayer(i)) layer->EndUpdate();
  }
  if (Surface()) Surface()->EndUpdate();
}

bool TzelLayersList::GetInUpdate() const {
  for (int i = 0; i < GetCount(); ++i) {
    if (GetLayer(i)->InUpdate()) return true;
  }
  return false;
}

void TzelLayersList::BeginNotifyLock() {
  for (int i = 0; i < GetCount(); ++i) GetLayer(i)->BeginNotifyLock();
}

void TzelLayersList::EndNotifyLock() {
  for (int i = 0; i < GetCount(); ++i) GetLayer(i)->EndNotifyLock();
}

TZWDeShapeBase* TzelLayersList::NextShapeToDelete() const {
  for (int i = FWaiting.Count() - 1; i >= 0; --i) {
    TZWDeShapeBase* const shape = FWaiting.Shapes(i);
    const bool isAtWork = shape->InUpdate() || shape->InDestroy() ||
                          std::ranges::any_of(FReporting, [&](const TZWDeShapeBase* reporting) {
                            return reporting == shape || shape->IsParent(reporting);
                          });
    // A shape that was removed from the layers has another owner.
    if (!isAtWork && FObjects.Contains(shape) && !IsLockedForUndo(*shape)) return shape;
  }
  return nullptr;
}

void TzelLayersList::DeleteWaitingShapes() {
  if (!NextShapeToDelete()) return;
  // A step of undo may be restoring a client of the shape, which is linked only at the end of the
  // step.
  const auto* const editor = dynamic_cast<const TEditorUndo*>(Surface());
  if (editor && (editor->InUndo() || editor->InRedo())) return;
  const TLayersUpdate update(*this);
  while (TZWDeShapeBase* const shape = NextShapeToDelete()) shape->Destroy();
}

}  // namespace orv
