// An editor's history. Shapes report each action before they do it, and the editor records what it
// is about to change. Undo gives the layers back as they were before the newest step, with
// identifiers, names and stacking order; Redo as they were after it. What changed without a record
// stays, and layers come and go without one.
#pragma once

#include <QTimer>

#include "drawing/editor/selection/editor_selection.h"
#include "drawing/editor/undo/undo_buffer.h"
#include "drawing/editor/undo/undo_record.h"

namespace orv {

class TUndoReplay;

class ORVDRAWENGR_EXPORT TEditorUndo : public TEditorSelection {
 public:
  // Both are false while a step is being undone or redone.
  bool CanUndo() const { return !FReplay && !FUndoBuffer.IsEmpty(); }
  bool CanRedo() const { return !FReplay && !FRedoBuffer.IsEmpty(); }
  // When a shape throws, the rest of the step is done before the exception is passed on.
  void Undo();
  void Redo();
  bool InUndo() const { return FReplay && FTarget == &FRedoBuffer; }
  bool InRedo() const { return FReplay && FTarget == &FUndoBuffer; }
  // Both buffers.
  void ClearUndo();
  void ClearRedo();

  // What changes up to the outermost end is one step. So is all that happens within one action of
  // a shape.
  void BeginUndoGroup();
  void EndUndoGroup();
  // What changes under the lock is not recorded, but it ends what could be redone.
  void BeginUndoLock() override { FUndoLock.Begin(); }
  void EndUndoLock() override { FUndoLock.End(); }

  // The number of steps that are kept; -1 for all.
  int UndoLimit() const { return FUndoLimit; }
  void SetUndoLimit(int value);
  // Whether a shape has changed. Setting it to false forgets the history.
  bool Modified() const { return FModified; }
  void SetModified(bool value);

  // The root elements of the buffers; undo_record.h tells what they hold.
  pugi::xml_node UndoBuffer() const { return FUndoBuffer.Root(); }
  pugi::xml_node RedoBuffer() const { return FRedoBuffer.Root(); }

  void StartAction(TZWDeShapeBase&, TZWDeAction, const QString&) override;
  void EndAction(TZWDeShapeBase&, TZWDeAction, const QString&) override;
  // Whoever moves or sizes a shape calls this before, with zwacSizing.
  void NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName = {}) override;
  TZWDeContainer* Join(TShapeSpan shapes, ContainerPtr made) override;

 protected:
  explicit TEditorUndo(QWidget* parent);

  void EditOptionsChanged() override;
  void DoShapeRemoved(TZWDeShapeBase& shape) override;

 private:
  void Replay(TUndoBuffer& from, TUndoBuffer& to);
  // Gives back the first exception of a record.
  std::exception_ptr ApplyNewest(TUndoBuffer& from, TUndoReplay& replay);
  void CheckUndoBufferLength();

  TUndoBuffer FUndoBuffer{{"undobuf", "undo", "undogr"}};
  TUndoBuffer FRedoBuffer{{"redobuf", "redo", "redogr"}};
  TUndoBuffer* FTarget = &FUndoBuffer;  // takes the records
  TUndoReplay* FReplay = nullptr;       // while a step is undone or redone
  TShapePlaces FFormerPlaces;           // of the shapes that are being joined
  QTimer FActionsEnd;
  TNesting FUndoLock;
  int FUndoLimit = -1;
  bool FModified = false;
};

using TUndoGroup = THold<TEditorUndo, &TEditorUndo::BeginUndoGroup, &TEditorUndo::EndUndoGroup>;
using TUndoLock = THold<TZWDeSurface, &TZWDeSurface::BeginUndoLock, &TZWDeSurface::EndUndoLock>;

// One command of the user's: one step to undo, one repaint and one change of the selection.
class [[nodiscard]] TEditStep {
 public:
  explicit TEditStep(TEditorUndo& editor) : FUpdate(editor), FSelection(editor), FGroup(editor) {}

 private:
  TSurfaceUpdate FUpdate;
  TSelectionUpdate FSelection;
  TUndoGroup FGroup;
};

}  // namespace orv
