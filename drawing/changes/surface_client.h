// An observer of the changes of a drawing surface. It has the same events as the surface itself.
#pragma once

#include <functional>

#include "base/observer_list.h"
#include "drawing/changes/batch.h"
#include "orvdrawengr_export.h"

namespace orv {

class TZWDeLayer;
class TZWDeShapeBase;
class TZWDeSurface;
class TZWDeSurfaceClients;

class ORVDRAWENGR_EXPORT TZWDeSurfaceClient {
 public:
  using NotifyEvent = std::function<void(TZWDeSurface& sender)>;
  using ShapeEvent = std::function<void(TZWDeSurface& sender, TZWDeShapeBase& shape)>;
  using ReorderEvent =
      std::function<void(TZWDeSurface& sender, TZWDeLayer& layer, int curIndex, int newIndex)>;

  TZWDeSurfaceClient() = default;
  TZWDeSurfaceClient(const TZWDeSurfaceClient&) = delete;
  TZWDeSurfaceClient& operator=(const TZWDeSurfaceClient&) = delete;
  // Unregisters the client from its surface.
  virtual ~TZWDeSurfaceClient();

  // The surface that the client follows, null for none.
  TZWDeSurface* Sender() const { return FSender; }

  // Called by the surface; each fires its event. The handler must destroy neither the client nor
  // the shape or layer that it gets, because the surface passes the same object on to its other
  // clients.
  virtual void DoActiveLayerChange() { Fire(OnActiveLayerChange); }
  virtual void DoInsertLayer(TZWDeShapeBase& layer) { Fire(OnInsertLayer, layer); }
  virtual void DoInsertShape(TZWDeShapeBase& shape) { Fire(OnInsertShape, shape); }
  virtual void DoRemoveLayer(TZWDeShapeBase& layer) { Fire(OnRemoveLayer, layer); }
  virtual void DoRemoveShape(TZWDeShapeBase& shape) { Fire(OnRemoveShape, shape); }
  virtual void DoLayerChange(TZWDeShapeBase& layer) { Fire(OnLayerChange, layer); }
  virtual void DoShapeCleared(TZWDeShapeBase& shape) { Fire(OnClearShape, shape); }
  virtual void DoShapeChange(TZWDeShapeBase& shape) { Fire(OnShapechange, shape); }
  virtual void DoFramePropsChange() { Fire(OnFramePropsChange); }
  virtual void DoGridPropsChange() { Fire(OnGridPropsChange); }
  virtual void DoLayerPropsChange() { Fire(OnLayerPropsChange); }
  virtual void DoZoom() { Fire(OnZoom); }
  virtual void DoReorderShape(TZWDeLayer& layer, int curIndex, int newIndex) {
    Fire(OnReorderShape, layer, curIndex, newIndex);
  }
  virtual void DoReorderLayer(TZWDeLayer& layer, int curIndex, int newIndex) {
    Fire(OnReorderLayer, layer, curIndex, newIndex);
  }

  NotifyEvent OnActiveLayerChange;
  ShapeEvent OnInsertLayer;
  ShapeEvent OnInsertShape;
  ShapeEvent OnRemoveLayer;
  ShapeEvent OnRemoveShape;
  ShapeEvent OnLayerChange;
  ShapeEvent OnShapechange;
  ShapeEvent OnClearShape;
  NotifyEvent OnFramePropsChange;
  NotifyEvent OnGridPropsChange;
  NotifyEvent OnLayerPropsChange;
  NotifyEvent OnZoom;
  ReorderEvent OnReorderShape;
  ReorderEvent OnReorderLayer;

 protected:
  template <typename... Parameters, typename... Arguments>
  void Fire(const std::function<void(TZWDeSurface&, Parameters...)>& event,
            Arguments&&... arguments) {
    if (event && FSender) event(*FSender, std::forward<Arguments>(arguments)...);
  }

 private:
  friend class TZWDeSurfaceClients;
  TZWDeSurfaceClients* FClients = nullptr;
  TZWDeSurface* FSender = nullptr;
};

// The list of a surface's clients. It does not own them, and they may outlive the surface.
class ORVDRAWENGR_EXPORT TZWDeSurfaceClients {
 public:
  explicit TZWDeSurfaceClients(TZWDeSurface& surface) : FSurface(surface) {}
  TZWDeSurfaceClients(const TZWDeSurfaceClients&) = delete;
  TZWDeSurfaceClients& operator=(const TZWDeSurfaceClients&) = delete;
  ~TZWDeSurfaceClients() { UnRegisterAllClients(); }

  // Unregisters the client from the surface that it followed before.
  void RegisterClient(TZWDeSurfaceClient& client);
  // Does nothing for a client of another surface.
  void UnRegisterClient(TZWDeSurfaceClient& client);
  void UnRegisterAllClients();

  int GetClientCount() const { return FList.Count(); }
  TZWDeSurfaceClient* GetClient(int index) const { return FList.At(index); }

  // Drops all notifications until UnLockClientNotify.
  void LockClientNotify() { FLock.Begin(); }
  // Returns true when this was the last lock: the surface then reports the pending changes.
  bool UnLockClientNotify() { return FLock.End(); }
  bool ClientsEventLocked() const { return FLock.IsOpen(); }

  // Calls a function for each client: Tell([&](TZWDeSurfaceClient& client) { client.DoZoom(); })
  template <typename F>
  void Tell(F tell) {
    if (!ClientsEventLocked()) FList.ForEach(tell);
  }

 private:
  TZWDeSurface& FSurface;
  base::ObserverList<TZWDeSurfaceClient> FList;
  TNesting FLock;
};

}  // namespace orv
