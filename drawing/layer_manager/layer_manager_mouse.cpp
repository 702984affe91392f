// The mouse handling of a layer manager: finds the part under the mouse, and reacts to clicks
// there.
#include <QMouseEvent>

#include "drawing/layer_manager/layer_manager.h"

namespace orv {
namespace {

using enum TZWDeListHitPart;

TZWDeListHitPart PartAt(const TLayerRow& row, TPoint p) {
  const bool isCaption = row.Shape < 0;
  switch (p.x / TZWDeLayerManager::kCellWidth) {
    case 0: {
      const int top = row.Rect.Top + (row.Rect.Height() - 9) / 2;
      const bool onButton = isCaption && TRect(5, top, 14, top + 9).Contains(p);
      return onButton ? zwdlhLayerExpandButton : zwdlhNone;
    }
    case 1:
      return isCaption ? zwdlhLayerHideButton : zwdlhItemHideButton;
    case 2:
      return isCaption ? zwdlhLayerLockButton : zwdlhItemLockButton;
    default:
      return isCaption ? zwdlhLayerCaption : zwdlhItem;
  }
}

TPoint PointOf(QPoint p) {
  return {p.x(), p.y()};
}

}  // namespace

TZWDeListHitInfo TZWDeCustomLayerManager::HitInfo(TPoint p) const {
  if (!HasRows() || !GetClientRect().Contains(p)) return {.Pos = p};
  for (const TLayerRow& row : Rows().Page(FTopPosition, GetClientRect())) {
    if (row.Rect.Contains(p)) return {p, row.Layer, row.Shape, PartAt(row, p), row.Rect};
  }
  return {.Pos = p};
}

TZWDeShapeBase* TZWDeCustomLayerManager::GetShape(const TZWDeListHitInfo& hit) const {
  const std::vector<TZWDeListLayer>& layers = Rows().Layers();
  if (hit.Layer < 0 || hit.Layer >= std::ssize(layers)) return nullptr;
  const TZWDeListLayer& entry = layers[static_cast<size_t>(hit.Layer)];
  return entry.Layer->Locked() ? nullptr : entry.Shape(hit.Shape);
}

void TZWDeCustomLayerManager::mousePressEvent(QMouseEvent* event) {
  FPressedCaption.UnregisterAll();
  TZWDeCustomScrollControl::mousePressEvent(event);
  event->accept();
  const TZWDeListHitInfo hit = HitInfo(PointOf(event->pos()));
  if (hit.Part == zwdlhNone) return;
  TZWDeListLayer& entry = FRows.Layers()[static_cast<size_t>(hit.Layer)];
  TZWDeShapeBase& target = hit.Shape < 0 ? *entry.Layer : *entry.Shape(hit.Shape);
  switch (hit.Part) {
    case zwdlhLayerExpandButton:
      entry.Expanded = !entry.Expanded;
      break;
    case zwdlhLayerHideButton:
    case zwdlhItemHideButton:
      target.SetVisible(!target.Visible());
      break;
    case zwdlhLayerLockButton:
    case zwdlhItemLockButton:
      target.SetLocked(!target.Locked());
      break;
    case zwdlhLayerCaption:
      PressCaption(*entry.Layer, event->button());
      break;
    default:
      PressItem(target, event->modifiers());
  }
  // The list must not scroll while the mouse is on it.
  FShowsSelectionNext = false;
  Settle();
}

void TZWDeCustomLayerManager::PressCaption(TZWDeLayer& layer, Qt::MouseButton button) {
  FPressedCaption.RegisterShape(layer);
  if (layer.Locked()) return;
  if (layer.ItemCount() > 0 && button != Qt::RightButton) {
    std::vector<TZWDeShapeBase*> shapes;
    for (const ShapePtr& shape : layer.Items()) shapes.push_back(shape.get());
    Editor()->SelectList(shapes);
  }
  Editor()->SetActiveLayer(&layer);
}

void TZWDeCustomLayerManager::PressItem(TZWDeShapeBase& shape, Qt::KeyboardModifiers keys) {
  TZWDeLayer& layer = *shape.GetLayer();
  if (layer.Locked()) return;
  if (!keys.testFlag(Qt::ControlModifier)) {
    Editor()->Select(&shape);
  } else if (Editor()->IsSelected(&shape)) {
    Editor()->RemoveSelection(&shape);
  } else if (Editor()->CanSelect(&shape)) {
    Editor()->AddSelection(&shape);
  }
  Editor()->SetActiveLayer(&layer);
}

// Handles the press first, because OnDblClick may open a dialog that changes the rows.
void TZWDeCustomLayerManager::mouseDoubleClickEvent(QMouseEvent* event) {
  mousePressEvent(event);
  if (event->button() != Qt::LeftButton) return;
  if (const TZWDeShapeBase* const layer = FPressedCaption.Shapes(0); layer && !layer->Locked())
    RenameLayer();
  else if (OnDblClick)
    OnDblClick(*event);
}

void TZWDeCustomLayerManager::contextMenuEvent(QContextMenuEvent* event) {
  const TZWDeListHitInfo hit = HitInfo(PointOf(event->pos()));
  const bool onItem =
      event->reason() == QContextMenuEvent::Mouse && hit.Part == zwdlhItem && GetShape(hit);
  if (QMenu* const menu = onItem ? ItemPopup : PopupMenu) menu->popup(event->globalPos());
}

// Always accepts the drag, since Qt sends no move events for one that is refused here.
void TZWDeCustomLayerManager::dragEnterEvent(QDragEnterEvent* event) {
  event->accept();
}

void TZWDeCustomLayerManager::dragMoveEvent(QDragMoveEvent* event) {
  event->ignore();
  if (OnDragOver) OnDragOver(*event);
}

void TZWDeCustomLayerManager::dropEvent(QDropEvent* event) {
  if (OnDragDrop) OnDragDrop(*event);
}

}  // namespace orv
