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

  // Null for none. The surface stays its owner's, and either of the two may end first.
  TZWDeSurface* Surface() const { return FLayers.Surface(); }
  void SetSurface(TZWDeSurface* value);

  int GetCount() const { return FLayers.Count(); }
  // Null for none; names are found in any letter case.
  TZWDeLayer* GetLayer(int index) const { return FLayers.At(index); }
  TZWDeLayer* GetLayerByName(const QString& name) const;
  int IndexOf(const TZWDeLayer* layer) const { return FLayers.IndexOf(layer); }
  // Back to front.
  std::vector<TZWDeLayer*> All() const;
  // Of the objects that lie directly on the layers.
  int GetObjectsCount() const;

  // Both give the index. A new layer is named by how many there are, so a name can repeat.
  int Add(TzelLayerPtr layer);
  int NewLayer();
  // Makes a layer the document's, so that it can be filled before it is added.
  void Adopt(TzelLayer& layer);
  // Ignores an index outside the list.
  void Delete(int index);
  void Clear();

  // Null without one. GetActiveLayer makes one then, unless there is a surface.
  TZWDeLayer* ActiveLayer() const;
  TZWDeLayer* GetActiveLayer();
  void SetActiveLayer(TZWDeLayer* value);
  void SetActiveLayerByID(uint32_t id);

  // On the surface and on every layer.
  void BeginUpdate();
  void EndUpdate();
  bool GetInUpdate() const;
  void BeginNotifyLock();
  void EndNotifyLock();

  TObjectIndex& Objects() { return FObjects; }
  const TObjectIndex& Objects() const { return FObjects; }

  // The next change of a layer ends these shapes, unless one is still at work then or undo could
  // not bring it back.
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
  std::vector<const TZWDeShapeBase*> FReporting;  // whose change is being reported right now
  TZWDeSurfaceClient FClient;
  TZWDeLayerList FLayers;
  TZWDeLayer* FActiveLayer = nullptr;  // may be gone: it is looked up before it is used
};

using TLayersUpdate =
    THold<TzelLayersList, &TzelLayersList::BeginUpdate, &TzelLayersList::EndUpdate>;

}  // namespace orv
