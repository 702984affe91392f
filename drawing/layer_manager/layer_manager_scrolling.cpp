// The scrolling of a layer manager: which of its rows are visible.
#include <QScopedValueRollback>
#include <QWheelEvent>

#include "drawing/layer_manager/layer_edit.h"
#include "drawing/layer_manager/layer_manager.h"
#include "drawing/layer_manager/row_painter.h"

namespace orv {
namespace {

using enum TZWDeScrollbarKind;

constexpr int kMaxLeftPosition = 5;

}  // namespace

int TZWDeCustomLayerManager::MaxTopPosition() const {
  return Rows().TopShowing(GetVisibleItemCount() - 1, GetClientRect().Bottom);
}

void TZWDeCustomLayerManager::SetTopPosition(int value) {
  value = std::clamp(value, 0, MaxTopPosition());
  if (value == FTopPosition) return;
  if (IsEditing()) FEdit->Commit();
  FTopPosition = value;
  UpdateScrollBars();
  update();
}

void TZWDeCustomLayerManager::SetLeftPosition(int value) {
  FLeftPosition = std::clamp(value, 0, kMaxLeftPosition);
  UpdateScrollBars();
}

void TZWDeCustomLayerManager::Settle() {
  FSettleTimer.stop();
  UpdateScrollBars();
  const TZWDeShapeBase* const selected = Editor() ? Editor()->GetSelection(0) : nullptr;
  if (std::exchange(FShowsSelectionNext, false) && selected)
    ScrollIntoView(GetVisibleItemRank(*selected));
  update();
}

// Scrolls no further than needed to show the whole row.
void TZWDeCustomLayerManager::ScrollIntoView(int row) {
  if (row < 0) return;
  SetTopPosition(std::clamp(FTopPosition, Rows().TopShowing(row, GetClientRect().Bottom), row));
}

void TZWDeCustomLayerManager::UpdateScrollBars() {
  if (FIsSettingBars) return;
  const QScopedValueRollback setting(FIsSettingBars, true);
  // Two passes, since showing or hiding one bar changes the room for the other.
  for (int pass = 0; pass < 2; ++pass) {
    const int rows = GetVisibleItemCount();
    FTopPosition = std::min(FTopPosition, MaxTopPosition());
    UpdateScrollBar(zwdskVertical, rows, rows - MaxTopPosition(), FTopPosition);
    const int itemWidth = rows > 0 && FShowPreview ? TRowPainter::ItemWidth(*Editor()) : 0;
    UpdateScrollBar(zwdskHorizontal, itemWidth, GetClientRect().Right + 1, FLeftPosition);
  }
}

void TZWDeCustomLayerManager::UpdateScrollBar(TZWDeScrollbarKind kind, int max, int page,
                                              int position) {
  TZWDeScrollInfo info = GetScrollbarInfo(kind);
  info.Visible = page > 0 && page < max;
  info.Enabled = info.TrimPageSize = true;
  info.Min = 0;
  info.Max = info.Visible ? max : 0;
  info.Page = info.Visible ? page : 1;
  info.Pos = info.Visible ? position : 0;
  info.SmallChange = 1;
  info.LargeChange = info.Page;
  SetScrollbarInfo(kind, info);
}

bool TZWDeCustomLayerManager::CanScrollToPos(TZWDeScrollbarKind kind, int& pos) {
  pos = std::clamp(pos, 0, kind == zwdskVertical ? MaxTopPosition() : kMaxLeftPosition);
  return true;
}

void TZWDeCustomLayerManager::DoScrollerPositionChanged(TZWDeScrollbarKind kind, int, int newPos) {
  if (FIsSettingBars) return;
  const QScopedValueRollback setting(FIsSettingBars, true);
  kind == zwdskVertical ? SetTopPosition(newPos) : SetLeftPosition(newPos);
}

void TZWDeCustomLayerManager::wheelEvent(QWheelEvent* event) {
  FWheelRest += event->angleDelta().y();
  SetTopPosition(FTopPosition - FWheelRest / QWheelEvent::DefaultDeltasPerStep);
  FWheelRest %= QWheelEvent::DefaultDeltasPerStep;
}

}  // namespace orv
