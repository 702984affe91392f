// The layers of a document, which it owns with or without a surface. A surface that is attached
// works on this same list.
#pragma once

#include "drawing/changes/surface_client.h"
#include "drawing/surface/layer_list.h"
#include "model/document/layers/layer.h"
#include "model/document/layers/object_index.h"

namespace orv {

using TzelLayerPtr = std::unique_ptr<TzelLayer, DestroyShape>;

class ZELOBJECTSDB_EXPORT TzelLayersList {
 public:
  explicit TzelLayersList(IzelDocument& document);
  ~TzelLayersList();

  // The surface that shows the layers, or null. The list does not own it, and either of the two may
  // be destroyed first.
  TZWDeSurface* Surface() const { return FLayers.Surface(); }
  void SetSurface(TZWDeSurface* value);

  int GetCount() const { return FLayers.Count(); }
  // Returns null for an index outside the list.
  TZWDeLayer* GetLayer(int index) const { return FLayers.At(index); }
  // Finds a name in any letter case. Returns null for none.
  TZWDeLayer* GetLayerByName(const QString& name) const;
  int IndexOf(const TZWDeLayer* layer) const { return FLayers.IndexOf(layer); }
  // All layers, from back to front.
  std::vector<TZWDeLayer*> All() const;
  // Returns the number of objects directly on the layers.
  int GetObjectsCount() const;

  // Returns the index of the layer.
  int Add(TzelLayerPtr layer);
  // Adds an empty layer and returns its index. Its name, such as "Layer3", may already be in use.
  int NewLayer();
  // Ties a layer to the document, so that it can be filled before it is added.
  void Adopt(TzelLayer& layer);
  // Ignores an index outside the list.
  void Delete(int index);
  void Clear();

  // Null when no layer is active.
  TZWDeLayer* ActiveLayer() const;
  // Without an active layer, activates the first or a new one, unless there is a surface.
  TZWDeLayer* GetActiveLayer();
  void SetActiveLayer(TZWDeLayer* value);
  void SetActiveLayerByID(uint32_t id);

  // Begins a batch on the surface and on every layer.
  void BeginUpdate();
  void EndUpdate();
  bool GetInUpdate() const;
  void BeginNotifyLock();
  void EndNotifyLock();

  TObjectIndex& Objects() { return FObjects; }
  const TObjectIndex& Objects() const { return FObjects; }

  // The shape is destroyed at the next change of a layer. This is postponed further while its own
  // code is running, and while undo would not record its removal.
  void PushToTheDeleteWaitingList(TZWDeShapeBase& shape) { FWaiting.RegisterShape(shape); }
  void RemoveFromDeleteWaitingList(TZWDeShapeBase& shape) { FWaiting.UnregisterShape(shape); }

  std::function<void()> OnActiveLayerChange;
  std::function<void(TZWDeLayer& layer)> OnNewLayer;

 private:
  friend class TzelLayer;
  void Release(TzelLayer& layer);
  void Activate(TZWDeLayer* layer);
  TZWDeShapeBase* NextShapeToDelete() const;
  void DeleteWaitingShapes();

  IzelDocument& FDocument;
  TObjectIndex FObjects;
  TZWDeShapeNotifier FWaiting;
  std::vector<const TZWDeShapeBase*> FReporting;  // shapes whose change is being reported
  TZWDeSurfaceClient FClient;
  TZWDeLayerList FLayers;
  TZWDeLayer* FActiveLayer = nullptr;  // may be dangling, so it is searched in the list before use
};

using TLayersUpdate =
    THold<TzelLayersList, &TzelLayersList::BeginUpdate, &TzelLayersList::EndUpdate>;

}  // namespace orv
