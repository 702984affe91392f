// The widget that shows a drawing: its layers on a page, zoomed and scrolled, with a grid, an
// outline and a shadow. The editor and the viewer derive from it.
//
// Positions are either client coordinates, in pixels from the corner of the client area, or
// internal units from the corner of the page, as shapes have them. ClientToPage and PageToClient
// convert them.
//
// The widget paints from two buffers: one holds the visible part of the page, the other the whole
// client area. In both, only what has changed is redrawn: shapes report it with AreaChanged.
#pragma once

#include <span>

#include "drawing/changes/surface_client.h"
#include "drawing/containers/group.h"
#include "drawing/containers/package.h"
#include "drawing/controls/scrolling/scroll_control.h"
#include "drawing/shapes/shape_surface.h"
#include "drawing/surface/layer_list.h"
#include "drawing/surface/page_buffer.h"
#include "drawing/surface/settings/frame_properties.h"
#include "drawing/surface/settings/grid_properties.h"
#include "drawing/surface/settings/layer_properties.h"
#include "drawing/surface/shape_index.h"

namespace orv {

using ContainerPtr = std::unique_ptr<TZWDeContainer, DestroyShape>;

class ORVDRAWENGR_EXPORT TZWDeSurface : public TZWDeCustomScrollControl, public TShapeSurface {
 public:
  explicit TZWDeSurface(QWidget* parent = nullptr);
  ~TZWDeSurface() override;

  TZWDeFrameProperties& Frame() { return FFrameProperties; }
  TZWDeGridProperties& Grid() { return FGridProperties; }
  const TZWDeGridProperties& Grid() const { return FGridProperties; }
  // The settings of the page.
  TZWDeLayerProperties& Layer() { return FLayerProperties; }

  // The layers, back to front. A list that is passed in still belongs to the caller. With null, the
  // surface uses a list of its own.
  void SetLayersList(TZWDeLayerList* value);
  TZWDeLayerList& LayersList() const { return *FLayers; }
  int GetLayerCount() const { return FLayers->Count(); }
  // Null for an index outside the list.
  TZWDeLayer* GetLayer(int index) const { return FLayers->At(index); }
  int IndexOf(const TZWDeLayer& layer) const override { return FLayers->IndexOf(&layer); }
  // Whether the shape is one of the layers or lies on one, at any depth. The pointer must be valid:
  // code that stores pointers to shapes has to drop them in DoShapeRemoved and DoLayerRemoved.
  bool Exists(const TZWDeShapeBase* shape) const;
  // Adds the layer in front of the others.
  TZWDeLayer* Add(LayerPtr&& layer) { return Insert(GetLayerCount(), std::move(layer)); }
  // Returns null and leaves the layer to the caller for an index outside 0 to the count.
  TZWDeLayer* Insert(int index, LayerPtr&& layer);
  // Removes the layer and returns it. Null for a layer of another surface.
  LayerPtr Extract(TZWDeLayer& layer);
  void Remove(TZWDeLayer& layer) { Extract(layer); }
  void Delete(int index);
  void Clear();
  void BringForward(TZWDeLayer& layer) { MoveLayer(layer, IndexOf(layer) + 1); }
  void SendBackward(TZWDeLayer& layer) { MoveLayer(layer, IndexOf(layer) - 1); }
  void BringToFront(TZWDeLayer& layer) { MoveLayer(layer, GetLayerCount() - 1); }
  void SendToBack(TZWDeLayer& layer) { MoveLayer(layer, 0); }

  // The layer that gets new shapes. When it is hidden or locked, a neighbouring layer takes its
  // place.
  TZWDeLayer* GetActiveLayer() const { return ChooseLayer(FActiveLayer); }
  void SetActiveLayer(TZWDeLayer* value);
  // The active layer. Creates a layer when there is none at all.
  TZWDeLayer* HandleActiveLayer();
  // Creates a layer with OnNeedNewLayer or, without a handler, a plain one.
  virtual TZWDeLayer* DoNewLayer();

  // The surface is redrawn once, when the outermost batch ends. The base class has separate
  // batches, which hold back all painting.
  void BeginUpdate() { FBatch.Begin(); }
  void EndUpdate();
  bool InUpdate() const { return FBatch.IsOpen(); }
  int UpdateCount() const { return FBatch.Depth(); }
  bool NeedsUpdate() const { return FChangeCount > 0; }
  // Redraws the area around the page and the marks over it, and with `force` also the page itself.
  // This is for changes that no shape reports.
  void Changed(bool force);

  void RegisterClient(TZWDeSurfaceClient& client) { FClients.RegisterClient(client); }
  void UnRegisterClient(TZWDeSurfaceClient& client) { FClients.UnRegisterClient(client); }
  int GetClientCount() const { return FClients.GetClientCount(); }
  TZWDeSurfaceClient* GetClient(int index) const { return FClients.GetClient(index); }
  void LockClientNotify() { FClients.LockClientNotify(); }
  void UnLockClientNotify();
  bool ClientsEventLocked() const { return FClients.ClientsEventLocked(); }

  // Joins shapes that lie directly on layers, and puts the result on the layer of the first one.
  // Returns null when there are none.
  virtual TZWDePackage* Pack(std::span<TZWDeShapeBase* const> shapes);
  virtual TZWDeGroup* Group(std::span<TZWDeShapeBase* const> shapes);
  // Like Pack and Group, but fills the empty group or pack `made`, which can have any class.
  virtual TZWDeContainer* Join(std::span<TZWDeShapeBase* const> shapes, ContainerPtr made);
  // Moves the members to the front of their layer and destroys the pack or group.
  void Unpack(TZWDePackage& package) { Dissolve(package); }
  void Ungroup(TZWDeGroup& group) { Dissolve(group); }
  void Dissolve(TZWDeContainer& container);

  // The zoom in percent, from 1 to 10000. GetZoom returns it as a factor.
  int Zoom() const { return FZoom; }
  void SetZoom(int value);
  double GetZoom() const override { return FZoom / 100.0; }
  // Zooms until a part of the page, in internal units, fills the window in both directions, and
  // scrolls its corner to that of the window.
  void ZoomRect(const TRectF& r);

  // The scroll offset of the page in pixels, 0 or negative.
  int HorizontalPos() const { return FHorizontalPos; }
  void SetHorizontalPos(int value) { SetLayerOffset(value, FVerticalPos); }
  int VerticalPos() const { return FVerticalPos; }
  void SetVerticalPos(int value) { SetLayerOffset(FHorizontalPos, value); }
  void SetLayerOffset(int horizontal, int vertical);
  bool ShowScrollbars() const { return FShowScrollbars; }
  void SetShowScrollbars(bool value);

  struct TLayerBounds {
    TRect Client;
    TRectF Page;  // zoomed, in client coordinates
  };
  TLayerBounds LayerBounds() const;
  // The part of the client area that the page is centred and scrolled in.
  virtual TRect GetPaintRect() const { return GetClientRect(); }
  TRectF GetLayerRect() const override;
  // Returns the position of the page in client coordinates without scrolling.
  virtual TRectF GetNominalViewRect() const;
  // The part of the drawing that the window shows, in internal units from the corner of the page.
  virtual TRectF GetViewRect() const;
  // The client coordinates that a point of the page would have at a zoom of 100 %, if the page's
  // corner stayed in place.
  TPointF ScreenToWorld(TPointF p) const;
  // Convert between client coordinates and internal units from the corner of the page.
  TPointF ClientToPage(TPointF p) const;
  TPointF PageToClient(TPointF p) const;
  // The page in client coordinates, rounded to whole pixels.
  TRect PageOnScreen() const;

  // Finds the object at a point in client coordinates.
  virtual TZWDeHitTest HitTest(TPointF p) const;
  // Finds a shape at a point in internal units. Searches the front layer first, but the shapes of
  // each layer from the back.
  TZWDeShapeBase* ShapeAtPos(TPointF p, float fuzz) const;
  // The shapes of a layer that may be visible or hit in `area`, in internal units, back to front. A
  // spatial index makes it quick, and some of the shapes may only lie close by.
  std::vector<TZWDeShapeBase*> ShapesNear(const TZWDeLayer& layer, const TRectF& area) const;

  // The paint device for which texts are measured.
  QPaintDevice& GetLayerCanvas() { return *this; }

  // Layers report their changes here. Each change goes to the surface's own hook, then to its
  // clients, and last to its event.
  void AreaChanged(const TRectF& area) override;
  ShapePtr RemoveLayer(TZWDeLayer& layer) override { return Extract(layer); }
  void LayerChanged(TZWDeLayer& layer) override;
  void ShapeInserted(TZWDeShapeBase& shape) override;
  void ShapeRemoved(TZWDeShapeBase& shape) override;
  void ShapeChanged(TZWDeShapeBase& shape) override;
  void ShapeCleared(TZWDeShapeBase& container) override;
  void ShapeReordered(TZWDeLayer& layer, int curIndex, int newIndex) override;

  // Does nothing here; the editor overrides these.
  void StartAction(TZWDeShapeBase&, TZWDeAction, const QString&) override {}
  void EndAction(TZWDeShapeBase&, TZWDeAction, const QString&) override {}
  void NotifyUndo(TZWDeShapeBase&, TZWDeAction, const QString&) override {}
  void RefineSelections() override {}
  virtual void BeginUndoLock() {}
  virtual void EndUndoLock() {}
  virtual bool HasClipboardData() const { return false; }
  virtual void CopyToClipboard() {}
  virtual void CutToClipboard() {}
  virtual void PasteFromClipboard() {}
  virtual TRectF GetSelectionBounds() const { return {}; }

  const TPropertyTable& Published() const override;

  using NotifyEvent = TZWDeSurfaceClient::NotifyEvent;
  using ShapeEvent = TZWDeSurfaceClient::ShapeEvent;
  using ReorderEvent = TZWDeSurfaceClient::ReorderEvent;
  using SaveLoadEvent = std::function<void(TZWDeSurface& sender, pugi::xml_node root)>;
  NotifyEvent OnActiveLayerChange;
  ShapeEvent OnInsertLayer;
  ShapeEvent OnInsertShape;
  ShapeEvent OnRemoveLayer;
  ShapeEvent OnRemoveShape;
  ShapeEvent OnLayerChange;
  ShapeEvent OnShapeChange;
  ShapeEvent OnClearShape;
  ReorderEvent OnReorderShape;
  ReorderEvent OnReorderLayer;
  NotifyEvent OnFramePropsChange;
  NotifyEvent OnGridPropsChange;
  NotifyEvent OnLayerPropsChange;
  NotifyEvent OnZoom;
  // Creates a layer, adds it to the surface and returns it.
  std::function<TZWDeLayer*(TZWDeSurface& sender)> OnNeedNewLayer;
  // Not fired by the surface; the code that loads or saves the drawing calls these.
  SaveLoadEvent OnBeforeLoadDOM;
  SaveLoadEvent OnAfterLoadDOM;
  SaveLoadEvent OnBeforeSaveDOM;
  SaveLoadEvent OnAfterSaveDOM;

 protected:
  TZWDeSurfaceClients& Clients() { return FClients; }

  // Hooks for derived classes, called before the clients are notified and the events are fired.
  virtual void DoActiveLayerChanged() {}
  virtual void DoShapeInserted(TZWDeShapeBase&) {}
  virtual void DoShapeRemoved(TZWDeShapeBase&) {}
  virtual void DoShapeChanged(TZWDeShapeBase&) {}
  virtual void DoShapeCleared(TZWDeShapeBase&) {}
  virtual void DoShapeReordered(TZWDeLayer&, int /*curIndex*/, int /*newIndex*/) {}
  virtual void DoLayerInserted(TZWDeLayer&) {}
  virtual void DoLayerRemoved(TZWDeLayer&) {}
  virtual void DoLayerChanged(TZWDeLayer&) {}
  virtual void DoLayerReordered(TZWDeLayer&, int /*curIndex*/, int /*newIndex*/) {}
  // Called when the wheel is turned with Ctrl held. One notch is 120.
  virtual void DoMouseWheelZoom(int /*wheelDelta*/) {}

  // Draws the marks of the selection in client coordinates. Returns whether there are any.
  virtual bool DrawSelection(QPainter&) { return false; }
  // Hooks around drawing the visible part of the page, and around updating both buffers.
  virtual void BeforeLayerPaint(QPainter&) {}
  virtual void AfterLayerPaint(QPainter&) {}
  virtual void BeforeUpdateBuffers() {}
  virtual void AfterUpdateBuffers() {}

  // Copies the finished buffer to the window. Derived classes then draw the marks that move with
  // the mouse.
  void Paint(QPainter& painter) override;
  TRect GetPictureRect() const override;
  void DrawPicture(QPainter& painter) override;
  void ClientResized() override;
  void UpdateLocked() override;
  void ColorChanged() override { Changed(true); }
  void IndentChanged() override { Changed(true); }
  void DoPictureChanged() override { Changed(true); }
  void DoScrollerPositionChanged(TZWDeScrollbarKind kind, int oldPos, int newPos) override;
  void wheelEvent(QWheelEvent* event) override;

 private:
  // Calls a hook, the clients and an event in this order. Pass nullptr as the hook for none.
  template <typename Hook, typename Tell, typename Event, typename... Arguments>
  void Notify(Hook hook, Tell tell, const Event& event, Arguments&... arguments) {
    if (FDestroying) return;
    if constexpr (!std::is_null_pointer_v<Hook>) (this->*hook)(arguments...);
    FClients.Tell([&](TZWDeSurfaceClient& client) { (client.*tell)(arguments...); });
    if (event) event(*this, arguments...);
  }
  void FramePropsChanged();
  void GridPropsChanged();
  void LayerPropsChanged();
  void ActiveLayerChanged();

  void MoveLayer(TZWDeLayer& layer, int newIndex);
  TZWDeLayer* ChooseLayer(const TZWDeLayer* wanted) const;

  // Redraws the changed areas, or postpones that to the end of the batch.
  void ShowChanges();
  TPoint ValidateLayerOffset(TPoint offset) const;
  void UpdateScrollBars();
  void RefreshBuffers();
  // Redraws the stale areas of the page and returns them, so that the client buffer is updated
  // there.
  std::vector<TRect> UpdateLayerBuffer();
  void UpdateClientBuffer(const std::vector<TRect>& drawn);
  void DrawPage(QPainter& painter, const TRect& area);
  void Compose(const QRegion& clientPart);
  void DrawLayerFrame(QPainter& painter) const;
  // Whether the client buffer is as large as the window.
  bool FitsWindow() const;
  TColor SurfaceColor() const { return Color() == clNone ? clGray : Color(); }

  TZWDeFrameProperties FFrameProperties;
  TZWDeGridProperties FGridProperties;
  TZWDeLayerProperties FLayerProperties;
  TZWDeSurfaceClients FClients{*this};
  TZWDeLayerList FOwnLayers;
  TZWDeLayerList* FLayers = &FOwnLayers;
  TZWDeLayer* FActiveLayer = nullptr;
  // A spatial index for each layer, built on demand and cleared by every change.
  mutable std::vector<std::pair<const TZWDeLayer*, TShapeIndex>> FIndexes;

  int FZoom = 100;
  int FHorizontalPos = 0;
  int FVerticalPos = 0;
  TNesting FBatch;
  int FChangeCount = 0;
  bool FShowScrollbars = true;
  bool FDestroying = false;
  bool FIsScrolling = false;  // breaks the loop in which page and scroll bars update each other

  TPageBuffer FLayerBuffer;
  QImage FClientBuffer;
  TRect FComposedPage;       // the place of the page in FClientBuffer
  bool FClientStale = true;  // all of FClientBuffer has to be redrawn
  bool FHasMarks = false;    // FClientBuffer shows selection marks
  bool FUpdatingBuffers = false;
  bool FReupdateBuffers = false;
};

// A guard that holds a batch of the surface open.
using TSurfaceUpdate = THold<TZWDeSurface, &TZWDeSurface::BeginUpdate, &TZWDeSurface::EndUpdate>;

}  // namespace orv
