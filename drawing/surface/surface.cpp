#include "drawing/surface/surface.h"

#include "drawing/surface/surface_scroll_bar.h"

namespace orv {

TZWDeSurface::TZWDeSurface(QWidget* parent)
    : TZWDeCustomScrollControl(parent, &NewScrollbar<TZWDeScrollbar>) {
  FOwnLayers.SetSurface(this);
  FFrameProperties.OnChange = [this] { FramePropsChanged(); };
  FGridProperties.OnChange = [this] { GridPropsChanged(); };
  FLayerProperties.OnChange = [this] { LayerPropsChanged(); };
  const TSurfaceUpdate update(*this);
  BorderProps().SetBorder(TZWDeBorder::zwdcb3DLowered);
  BorderProps().SetColor(clWindow);
  SetColor(clGray);
  SetIndent(20);
  setFocusPolicy(Qt::ClickFocus);
  resize(400, 350);
}

TZWDeSurface::~TZWDeSurface() {
  FDestroying = true;
  FClients.UnRegisterAllClients();
  SetLayersList(nullptr);
  Clear();
  FOwnLayers.SetSurface(nullptr);
}

void TZWDeSurface::EndUpdate() {
  if (FBatch.End() && FChangeCount > 0) ShowChanges();
}

void TZWDeSurface::Changed(bool force) {
  FClientStale = true;
  if (force) FLayerBuffer.SetStale();
  ShowChanges();
}

void TZWDeSurface::ShowChanges() {
  if (FDestroying) return;
  if (InUpdate()) {
    ++FChangeCount;
    return;
  }
  FChangeCount = 0;
  UpdateScrollBars();
  // A hidden window is redrawn only when it is painted again.
  FReupdateBuffers = true;
  if (isVisible()) RefreshBuffers();
}

void TZWDeSurface::UnLockClientNotify() {
  if (!FClients.UnLockClientNotify() || FChangeCount == 0) return;
  TZWDeLayer* const layer = FActiveLayer ? FActiveLayer : GetLayer(0);
  if (layer) FClients.Tell([&](TZWDeSurfaceClient& client) { client.DoLayerChange(*layer); });
}

void TZWDeSurface::LayerChanged(TZWDeLayer& layer) {
  ShowChanges();
  if (&layer == FActiveLayer || !FActiveLayer || FActiveLayer->Locked())
    SetActiveLayer(GetActiveLayer());
  Notify(&TZWDeSurface::DoLayerChanged, &TZWDeSurfaceClient::DoLayerChange, OnLayerChange, layer);
}

void TZWDeSurface::ShapeInserted(TZWDeShapeBase& shape) {
  Notify(&TZWDeSurface::DoShapeInserted, &TZWDeSurfaceClient::DoInsertShape, OnInsertShape, shape);
}

void TZWDeSurface::ShapeRemoved(TZWDeShapeBase& shape) {
  FIndexes.clear();
  Notify(&TZWDeSurface::DoShapeRemoved, &TZWDeSurfaceClient::DoRemoveShape, OnRemoveShape, shape);
}

void TZWDeSurface::ShapeChanged(TZWDeShapeBase& shape) {
  Notify(&TZWDeSurface::DoShapeChanged, &TZWDeSurfaceClient::DoShapeChange, OnShapeChange, shape);
}

void TZWDeSurface::ShapeCleared(TZWDeShapeBase& container) {
  Notify(&TZWDeSurface::DoShapeCleared, &TZWDeSurfaceClient::DoShapeCleared, OnClearShape,
         container);
}

void TZWDeSurface::ShapeReordered(TZWDeLayer& layer, int curIndex, int newIndex) {
  Notify(&TZWDeSurface::DoShapeReordered, &TZWDeSurfaceClient::DoReorderShape, OnReorderShape,
         layer, curIndex, newIndex);
}

void TZWDeSurface::FramePropsChanged() {
  Changed(false);
  Notify(nullptr, &TZWDeSurfaceClient::DoFramePropsChange, OnFramePropsChange);
}

void TZWDeSurface::GridPropsChanged() {
  Changed(true);
  Notify(nullptr, &TZWDeSurfaceClient::DoGridPropsChange, OnGridPropsChange);
}

void TZWDeSurface::LayerPropsChanged() {
  Changed(true);
  Notify(nullptr, &TZWDeSurfaceClient::DoLayerPropsChange, OnLayerPropsChange);
}

const TPropertyTable& TZWDeSurface::Published() const {
  using T = TZWDeSurface;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Frame>("Frame", "TZWDeFrameProperties"),
      Publish<static_cast<TZWDeGridProperties& (T::*)()>(&T::Grid)>("Grid", "TZWDeGridProperties"),
      Publish<&T::Layer>("Layer", "TZWDeLayerProperties"),
      Publish<&T::ShowScrollbars, &T::SetShowScrollbars>("ShowScrollbars", "Boolean", "",
                                                         kBooleanNames),
      Publish<&T::Zoom, &T::SetZoom>("Zoom", "Word"),
  };
  static const TPropertyTable kTable{"TZWDeSurface", kProperties,
                                     &TZWDeCustomScrollControl::Published()};
  return kTable;
}

}  // namespace orv
