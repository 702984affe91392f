// What a layer manager lists, and how it follows its editor.
#include "drawing/layer_manager/layer_manager.h"

#include "drawing/layer_manager/layer_edit.h"
#include "drawing/layer_manager/row_painter.h"

namespace orv {

TZWDeCustomLayerManager::TZWDeCustomLayerManager(QWidget* parent)
    : TZWDeCustomScrollControl(parent) {
  SetColor(clWindow);
  BorderProps().SetBorder(TZWDeBorder::zwdcb3DLowered);
  setFocusPolicy(Qt::StrongFocus);
  FSettleTimer.setSingleShot(true);
  FSettleTimer.callOnTimeout([this] { Settle(); });
  FRenamed.OnDestroy = [this](auto&, auto&) { DoCancelEdit(); };
  FollowEditor();
  resize(sizeHint());
  UpdateScrollBars();
}

// The editor field is deleted first. Otherwise it would report its lost focus to a half-destroyed
// control.
TZWDeCustomLayerManager::~TZWDeCustomLayerManager() {
  FRenamed.UnregisterAll();
  delete FEdit;
}

void TZWDeCustomLayerManager::FollowEditor() {
  const auto repaint = [this](auto&&...) { update(); };
  FClient.OnActiveLayerChange = FClient.OnOrientChange = repaint;
  FClient.OnShapechange = repaint;
  FClient.OnLayerChange = [this](auto&, auto&) { RowsChanged(); };
  FClient.OnLayerPropsChange = [this](auto&) { RowsChanged(); };
  FClient.OnReorderLayer = [this](auto&&...) { RowsChanged(); };
  // The rows are updated immediately, since the next layer may be allocated at the same address.
  FClient.OnInsertLayer = FClient.OnRemoveLayer = [this](auto&, auto&) {
    Rows();
    RowsChanged();
  };
  FClient.OnInsertShape = [this](auto&, TZWDeShapeBase& shape) {
    TZWDeListLayer* const entry = FRows.Find(shape.GetOwner());
    if (entry && !shape.Has(TZWDeShapeStyle::zwssDontShowInLayerManager)) entry->Expanded = true;
    FRows.SetStale(shape.GetOwner());
    RowsChanged();
  };
  // A removed shape no longer knows its layer, so all layers become stale.
  FClient.OnRemoveShape = FClient.OnClearShape = [this](auto&, auto&) {
    FRows.SetStale();
    RowsChanged();
  };
  FClient.OnReorderShape = [this](auto&, TZWDeLayer& layer, int, int) {
    FRows.SetStale(&layer);
    RowsChanged();
  };
  FClient.OnSelectionChange = [this](auto&) {
    FShowsSelectionNext = true;
    RowsChanged();
  };
}

void TZWDeCustomLayerManager::SetEditor(TZWDeCustomEditor* value) {
  if (value == Editor()) return;
  DoCancelEdit();
  FPressedCaption.UnregisterAll();
  if (TZWDeCustomEditor* const old = Editor()) {
    old->disconnect(this);
    old->UnRegisterClient(FClient);
  }
  if (value) {
    value->RegisterClient(FClient);
    connect(value, &QObject::destroyed, this, [this] { UpdateLayers(); });
  }
  FTopPosition = 0;
  UpdateLayers();
}

void TZWDeCustomLayerManager::UpdateLayers() {
  FRows.Clear();
  Settle();
}

TLayerRows& TZWDeCustomLayerManager::Rows() const {
  FRows.ShapeHeight = FShowPreview ? 37 : 18;
  FRows.Follow(Editor());
  return FRows;
}

bool TZWDeCustomLayerManager::HasRows() const {
  return Editor() && Editor()->GetLayerCount() > 0 && !Editor()->ClientsEventLocked();
}

void TZWDeCustomLayerManager::RowsChanged() {
  if (FSettleTimer.isActive()) return;
  FSettleTimer.start();
  update();
}

void TZWDeCustomLayerManager::SetOption(bool& field, bool value) {
  if (std::exchange(field, value) != value) Settle();
}

void TZWDeCustomLayerManager::SetAllExpanded(bool value) {
  for (TZWDeListLayer& entry : Rows().Layers()) entry.Expanded = value;
  Settle();
}

TZWDeShapeBase* TZWDeCustomLayerManager::GetTopItem() const {
  const std::vector<TLayerRow> rows = Rows().Page(FTopPosition, {0, 0, 1, 1});
  if (rows.empty()) return nullptr;
  const TZWDeListLayer& entry = FRows.LayerOf(rows.front());
  return rows.front().Shape < 0 ? entry.Layer : entry.Shape(rows.front().Shape);
}

void TZWDeCustomLayerManager::Paint(QPainter& painter) {
  TZWDeCustomScrollControl::Paint(painter);
  DrawPicture(painter);
  if (!HasRows()) return;
  const TRowPainter rows(painter, *this);
  for (const TLayerRow& row : Rows().Page(FTopPosition, GetClientRect()))
    rows.Draw(FRows.LayerOf(row), row);
}

const TPropertyTable& TZWDeCustomLayerManager::Published() const {
  using T = TZWDeCustomLayerManager;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Colors>("Colors", "TZWDeLayerManagerColors"),
      Publish<&T::ShowInvisibleObjectState, &T::SetShowInvisibleObjectState>(
          "ShowInvisibleObjectState", "Boolean", "", kBooleanNames),
      Publish<&T::ShowItemValue, &T::SetShowItemValue>("ShowItemValue", "Boolean", "",
                                                       kBooleanNames),
      Publish<&T::ShowPreview, &T::SetShowPreview>("ShowPreview", "Boolean", "", kBooleanNames),
      Publish<&T::ShowSelectionIndicator, &T::SetShowSelectionIndicator>(
          "ShowSelectionIndicator", "Boolean", "", kBooleanNames)};
  static const TPropertyTable kTable{"TZWDeLayerManager", kProperties,
                                     &TZWDeCustomScrollControl::Published()};
  return kTable;
}

}  // namespace orv
