#include "drawing/editor/undo/editor_undo.h"

#include "base/scope_guard.h"
#include "drawing/editor/undo/undo_replay.h"

namespace orv {

using enum TZWDeEditOption;

TEditorUndo::TEditorUndo(QWidget* parent) : TEditorSelection(parent) {
  // EndAction is never called for a shape that has left its layer during the action.
  FActionsEnd.setSingleShot(true);
  connect(&FActionsEnd, &QTimer::timeout, this, [this] { FUndoBuffer.EndAllActions(); });
}

void TEditorUndo::StartAction(TZWDeShapeBase&, TZWDeAction, const QString&) {
  FUndoBuffer.BeginAction();
  if (!FActionsEnd.isActive()) FActionsEnd.start(0);
}

void TEditorUndo::EndAction(TZWDeShapeBase&, TZWDeAction, const QString&) {
  FUndoBuffer.EndAction();
}

void TEditorUndo::NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) {
  if (Has(zwdoCanUndo)) {
    if (!FReplay) {
      FModified = true;
      FRedoBuffer.Clear();
    }
    if (FUndoLimit != 0 && !FUndoLock.IsOpen() && IsRecorded(shape, action)) {
      WriteUndoRecord(FTarget->AppendRecord(),
                      {shape, action, propName, IsInSelection(shape), FFormerPlaces});
      CheckUndoBufferLength();
    }
  }
  Change();
}

TZWDeContainer* TEditorUndo::Join(TShapeSpan shapes, ContainerPtr made) {
  const base::ScopeGuard done([this] { FFormerPlaces.clear(); });
  for (const TZWDeShapeBase* const shape : shapes) {
    if (shape) FFormerPlaces.emplace(shape, TShapePlace::Of(*shape));
  }
  const TSelectionUpdate update(*this);
  return TEditorSelection::Join(shapes, std::move(made));
}

void TEditorUndo::BeginUndoGroup() {
  FTarget->BeginGroup();
  CheckUndoBufferLength();
}

void TEditorUndo::EndUndoGroup() {
  FTarget->EndGroup();
}

void TEditorUndo::CheckUndoBufferLength() {
  const int limit = Has(zwdoCanUndo) ? FUndoLimit : 0;
  if (limit < 0) return;
  const bool droppedUndo = FUndoBuffer.Trim(limit);
  if (FRedoBuffer.Trim(limit) || droppedUndo) Change();
}

void TEditorUndo::SetUndoLimit(int value) {
  FUndoLimit = std::max(value, -1);
  CheckUndoBufferLength();
}

void TEditorUndo::SetModified(bool value) {
  FModified = value;
  if (!value) ClearUndo();
}

void TEditorUndo::ClearUndo() {
  if (!FReplay) FUndoBuffer.Clear();
  ClearRedo();
}

void TEditorUndo::ClearRedo() {
  if (!FReplay) FRedoBuffer.Clear();
}

void TEditorUndo::EditOptionsChanged() {
  CheckUndoBufferLength();
  TEditorSelection::EditOptionsChanged();
}

void TEditorUndo::DoShapeRemoved(TZWDeShapeBase& shape) {
  if (FReplay) FReplay->Forget(shape);
  TEditorSelection::DoShapeRemoved(shape);
}

void TEditorUndo::Undo() {
  if (CanUndo()) Replay(FUndoBuffer, FRedoBuffer);
}

void TEditorUndo::Redo() {
  if (CanRedo()) Replay(FRedoBuffer, FUndoBuffer);
}

void TEditorUndo::Replay(TUndoBuffer& from, TUndoBuffer& to) {
  const std::exception_ptr failure = [&] {
    TUndoReplay replay(*this);
    FReplay = &replay;
    FTarget = &to;
    to.CloseStep();
    const base::ScopeGuard done([&] {
      to.CloseStep();
      FTarget = &FUndoBuffer;
      FReplay = nullptr;
    });
    return ApplyNewest(from, replay);
  }();
  Change();
  if (failure) std::rethrow_exception(failure);
}

std::exception_ptr TEditorUndo::ApplyNewest(TUndoBuffer& from, TUndoReplay& replay) {
  // Held until the step has ended: changes by handlers that react to the result must not be
  // recorded.
  std::optional<TUndoLock> lock;
  const TEditStep step(*this);
  std::exception_ptr failure;
  from.TakeNewest([&](pugi::xml_node record) {
    try {
      replay.Apply(record);
    } catch (const std::exception&) {
      if (!failure) failure = std::current_exception();
    }
  });
  if (const auto shapes = replay.FormerSelection(); !shapes.empty()) SelectList(shapes);
  lock.emplace(*this);
  TellClients(&TZWDeEditorClient::DoAfterUndoRedo);
  return failure;
}

}  // namespace orv
