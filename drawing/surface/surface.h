// The window in which a drawing is shown: its layers on a page, zoomed and scrolled, with a grid,
// an outline and a shadow. The editor and the viewer derive from it.
//
// Positions are client coordinates, in pixels from the corner of the client area, or internal units
// from the corner of the page, as the shapes have them. LayerBounds and GetZoom turn one into the
// other.
//
// What the window shows is composed beforehand, from the part of the page that is visible. Of both
// only what has changed is drawn again: shapes tell where with AreaChanged.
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
  // The page.
  TZWDeLayerProperties& Layer() { return FLayerProperties; }

  // The layers, back to front. A list that is given to the surface stays its owner's. Without one,
  // the surface has its own.
  void SetLayersList(TZWDeLayerList* value);
  TZWDeLayerList& LayersList() const { return *FLayers; }
  int GetLayerCount() const { return FLayers->Count(); }
  // Null for an index outside the list.
  TZWDeLayer* GetLayer(int index) const { return FLayers->At(index); }
  int IndexOf(const TZWDeLayer& layer) const override { return FLayers->IndexOf(&layer); }
  // Whether it is one of the layers or lies anywhere in them. It has to be alive: whoever keeps
  // shapes lets them go in DoShapeRemoved and DoLayerRemoved.
  bool Exists(const TZWDeShapeBase* shape) const;
  // In front of the others.
  TZWDeLayer* Add(LayerPtr&& layer) { return Insert(GetLayerCount(), std::move(layer)); }
  // Null, and the holder keeps the layer, for an index outside 0 to the count.
  TZWDeLayer* Insert(int index, LayerPtr&& layer);
  // Null for a layer of another surface.
  LayerPtr Extract(TZWDeLayer& layer);
  void Remove(TZWDeLayer& layer) { Extract(layer); }
  void Delete(int index);
  void Clear();
  void BringForward(TZWDeLayer& layer) { MoveLayer(layer, IndexOf(layer) + 1); }
  void SendBackward(TZWDeLayer& layer) { MoveLayer(layer, IndexOf(layer) - 1); }
  void BringToFront(TZWDeLayer& layer) { MoveLayer(layer, GetLayerCount() - 1); }
  void SendToBack(TZWDeLayer& layer) { MoveLayer(layer, 0); }

  // The layer that takes new shapes. One that is hidden or locked gives way to its neighbours.
  TZWDeLayer* GetActiveLayer() const { return ChooseLayer(FActiveLayer); }
  void SetActiveLayer(TZWDeLayer* value);
  // Makes a layer when there is none at all.
  TZWDeLayer* HandleActiveLayer();
  // From OnNeedNewLayer or, without it, a plain one.
  virtual TZWDeLayer* DoNewLayer();

  // A batch is drawn at its end. The control has batches of its own, which hold back all drawing.
  void BeginUpdate() { FBatch.Begin(); }
  void EndUpdate();
  bool InUpdate() const { return FBatch.IsOpen(); }
  int UpdateCount() const { return FBatch.Depth(); }
  bool NeedsUpdate() const { return FChangeCount > 0; }
  // Something that shapes did not tell looks different: what lies around and over the page, and
  // with `force` the page too.
  void Changed(bool force);

  void RegisterClient(TZWDeSurfaceClient& client) { FClients.RegisterClient(client); }
  void UnRegisterClient(TZWDeSurfaceClient& client) { FClients.UnRegisterClient(client); }
  int GetClientCount() const { return FClients.GetClientCount(); }
  TZWDeSurfaceClient* GetClient(int index) const { return FClients.GetClient(index); }
  void LockClientNotify() { FClients.LockClientNotify(); }
  void UnLockClientNotify();
  bool ClientsEventLocked() const { return FClients.ClientsEventLocked(); }

  // Joins shapes that lie directly on layers, on the layer of the first. Null when there are none.
  virtual TZWDePackage* Pack(std::span<TZWDeShapeBase* const> shapes);
  virtual TZWDeGroup* Group(std::span<TZWDeShapeBase* const> shapes);
  // The same in an empty group or pack of any class.
  virtual TZWDeContainer* Join(std::span<TZWDeShapeBase* const> shapes, ContainerPtr made);
  // Puts what it holds in front of its layer and destroys it.
  void Unpack(TZWDePackage& package) { Dissolve(package); }
  void Ungroup(TZWDeGroup& group) { Dissolve(group); }
  void Dissolve(TZWDeContainer& container);

  // In percent, from 1 to 10000. GetZoom is the same as a factor.
  int Zoom() const { return FZoom; }
  void SetZoom(int value);
  double GetZoom() const override { return FZoom / 100.0; }
  // Brings a part of the page, in internal units, to the corner of the window, so large that it
  // fills the window in both directions.
  void ZoomRect(const TRectF& r);

  // How far the page is scrolled: 0 or less.
  int HorizontalPos() const { return FHorizontalPos; }
  void SetHorizontalPos(int value) { SetLayerOffset(value, FVerticalPos); }
  int VerticalPos() const { return FVerticalPos; }
  void SetVerticalPos(int value) { SetLayerOffset(FHorizontalPos, value); }
  void SetLayerOffset(int horizontal, int vertical);
  bool ShowScrollbars() const { return FShowScrollbars; }
  void SetShowScrollbars(bool value);

  struct TLayerBounds {
    TRect Client;
    TRectF Page;  // with its zoomed size, in client coordinates
  };
  TLayerBounds LayerBounds() const;
  // The part of the client area in which the page is placed and scrolled.
  virtual TRect GetPaintRect() const { return GetClientRect(); }
  TRectF GetLayerRect() const override;
  // Where the page would lie if it were not scrolled.
  virtual TRectF GetNominalViewRect() const;
  // What the window shows, in internal units from the corner of the page.
  virtual TRectF GetViewRect() const;
  // Where a point would lie at 100 % if the page's corner stayed where it is.
  TPointF ScreenToWorld(TPointF p) const;
  // From client coordinates to internal units from the corner of the page, and back.
  TPointF ClientToPage(TPointF p) const;
  TPointF PageToClient(TPointF p) const;
  // The page in client coordinates, in whole pixels.
  TRect PageOnScreen() const;

  // What lies under a point in client coordinates.
  virtual TZWDeHitTest HitTest(TPointF p) const;
  // The first shape found, in internal units: in the front layer first, but there from the back.
  TZWDeShapeBase* ShapeAtPos(TPointF p, float fuzz) const;
  // Those shapes of one of the layers that show in an area or can be hit there, in internal units,
  // back to front. It is quick with thousands of shapes, and may name some that are only close.
  std::vector<TZWDeShapeBase*> ShapesNear(const TZWDeLayer& layer, const TRectF& area) const;

  // To measure texts for.
  QPaintDevice& GetLayerCanvas() { return *this; }

  // The layers report here. Each change goes to the surface's own hook, to its clients and then to
  // its event.
  void AreaChanged(const TRectF& area) override;
  ShapePtr RemoveLayer(TZWDeLayer& layer) override { return Extract(layer); }
  void LayerChanged(TZWDeLayer& layer) override;
  void ShapeInserted(TZWDeShapeBase& shape) override;
  void ShapeRemoved(TZWDeShapeBase& shape) override;
  void ShapeChanged(TZWDeShapeBase& shape) override;
  void ShapeCleared(TZWDeShapeBase& container) override;
  void ShapeReordered(TZWDeLayer& layer, int curIndex, int newIndex) override;

  // What the editor does.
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
  // Gives back a layer that it has put on the surface.
  std::function<TZWDeLayer*(TZWDeSurface& sender)> OnNeedNewLayer;
  // For whoever loads or saves the drawing to call.
  SaveLoadEvent OnBeforeLoadDOM;
  SaveLoadEvent OnAfterLoadDOM;
  SaveLoadEvent OnBeforeSaveDOM;
  SaveLoadEvent OnAfterSaveDOM;

 protected:
  TZWDeSurfaceClients& Clients() { return FClients; }

  // Hooks, each run before anybody else hears of it.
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
  // The wheel was turned with Ctrl held, by 120 a notch.
  virtual void DoMouseWheelZoom(int /*wheelDelta*/) {}

  // Draws the marks of what is selected, in client coordinates, and tells whether there are any.
  virtual bool DrawSelection(QPainter&) { return false; }
  // Around the drawing of the page's visible part, and around all drawing.
  virtual void BeforeLayerPaint(QPainter&) {}
  virtual void AfterLayerPaint(QPainter&) {}
  virtual void BeforeUpdateBuffers() {}
  virtual void AfterUpdateBuffers() {}

  // Copies what is composed. Descendants draw over it what changes with every movement.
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
  // A null pointer stands for no hook.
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

  // Draws what has changed, or at the end of the batch.
  void ShowChanges();
  TPoint ValidateLayerOffset(TPoint offset) const;
  void UpdateScrollBars();
  void RefreshBuffers();
  // Gives back what was drawn of the page, for the other to show it.
  std::vector<TRect> UpdateLayerBuffer();
  void UpdateClientBuffer(const std::vector<TRect>& drawn);
  void DrawPage(QPainter& painter, const TRect& area);
  void Compose(const QRegion& clientPart);
  void DrawLayerFrame(QPainter& painter) const;
  // Whether the composed picture is as large as the window.
  bool FitsWindow() const;
  TColor SurfaceColor() const { return Color() == clNone ? clGray : Color(); }

  TZWDeFrameProperties FFrameProperties;
  TZWDeGridProperties FGridProperties;
  TZWDeLayerProperties FLayerProperties;
  TZWDeSurfaceClients FClients{*this};
  TZWDeLayerList FOwnLayers;
  TZWDeLayerList* FLayers = &FOwnLayers;
  TZWDeLayer* FActiveLayer = nullptr;
  // Made anew when something has changed since.
  mutable std::vector<std::pair<const TZWDeLayer*, TShapeIndex>> FIndexes;

  int FZoom = 100;
  int FHorizontalPos = 0;
  int FVerticalPos = 0;
  TNesting FBatch;
  int FChangeCount = 0;
  bool FShowScrollbars = true;
  bool FDestroying = false;
  bool FIsScrolling = false;  // the page and the scroll bars follow each other

  TPageBuffer FLayerBuffer;
  QImage FClientBuffer;
  TRect FComposedPage;       // where the page lies in it
  bool FClientStale = true;  // all of it
  bool FHasMarks = false;    // of a selection
  bool FUpdatingBuffers = false;
  bool FReupdateBuffers = false;
};

// Holds a batch open for as long as it lives.
using TSurfaceUpdate = THold<TZWDeSurface, &TZWDeSurface::BeginUpdate, &TZWDeSurface::EndUpdate>;

}  // namespace orv
