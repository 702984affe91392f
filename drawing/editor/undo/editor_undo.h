// An editor's undo history. Shapes report each action before they perform it, and the editor
// records the state that is about to change. Undo restores the layers as they were before the
// latest step, with identifiers, names and stacking order; Redo restores them as they were after
// it. Changes that were not recorded stay. Adding, clearing and removing layers cannot be undone.
#pragma once

#include <QTimer>

#include "drawing/editor/selection/editor_selection.h"
#include "drawing/editor/undo/undo_buffer.h"
#include "drawing/editor/undo/undo_record.h"

namespace orv {

class TUndoReplay;

class ORVDRAWENGR_EXPORT TEditorUndo : public TEditorSelection {
 public:
  // CanUndo and CanRedo are false while a step is being undone or redone.
  bool CanUndo() const { return !FReplay && !FUndoBuffer.IsEmpty(); }
  bool CanRedo() const { return !FReplay && !FRedoBuffer.IsEmpty(); }
  // When a shape throws an exception, the rest of the step is still performed before it is passed
  // on.
  void Undo();
  void Redo();
  bool InUndo() const { return FReplay && FTarget == &FRedoBuffer; }
  bool InRedo() const { return FReplay && FTarget == &FUndoBuffer; }
  // Clears the undo steps and the redo steps.
  void ClearUndo();
  void ClearRedo();

  // All changes until the outermost EndUndoGroup form one step. So do all changes within one action
  // of a shape.
  void BeginUndoGroup();
  void EndUndoGroup();
  // Changes while the lock is held are not recorded, but they clear the redo steps.
  void BeginUndoLock() override { FUndoLock.Begin(); }
  void EndUndoLock() override { FUndoLock.End(); }

  // The maximum number of steps, -1 for no limit.
  int UndoLimit() const { return FUndoLimit; }
  void SetUndoLimit(int value);
  // Whether a shape has changed. Setting it to false clears the history.
  bool Modified() const { return FModified; }
  void SetModified(bool value);

  // The root elements of the buffers. undo_record.h describes their contents.
  pugi::xml_node UndoBuffer() const { return FUndoBuffer.Root(); }
  pugi::xml_node RedoBuffer() const { return FRedoBuffer.Root(); }

  void StartAction(TZWDeShapeBase&, TZWDeAction, const QString&) override;
  void EndAction(TZWDeShapeBase&, TZWDeAction, const QString&) override;
  // Records the state of a shape before a change. Code that moves or resizes a shape has to call
  // this first, with zwacSizing.
  void NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName = {}) override;
  TZWDeContainer* Join(TShapeSpan shapes, ContainerPtr made) override;

 protected:
  explicit TEditorUndo(QWidget* parent);

  void EditOptionsChanged() override;
  void DoShapeRemoved(TZWDeShapeBase& shape) override;

 private:
  void Replay(TUndoBuffer& from, TUndoBuffer& to);
  // Applies the newest step. Returns the first exception that one of its records caused.
  std::exception_ptr ApplyNewest(TUndoBuffer& from, TUndoReplay& replay);
  void CheckUndoBufferLength();

  TUndoBuffer FUndoBuffer{{"undobuf", "undo", "undogr"}};
  TUndoBuffer FRedoBuffer{{"redobuf", "redo", "redogr"}};
  TUndoBuffer* FTarget = &FUndoBuffer;  // receives new records
  TUndoReplay* FReplay = nullptr;       // set while a step is undone or redone
  TShapePlaces FFormerPlaces;           // where the shapes that are being joined lay before
  QTimer FActionsEnd;
  TNesting FUndoLock;
  int FUndoLimit = -1;
  bool FModified = false;
};

using TUndoGroup = THold<TEditorUndo, &TEditorUndo::BeginUndoGroup, &TEditorUndo::EndUndoGroup>;
using TUndoLock = THold<TZWDeSurface, &TZWDeSurface::BeginUndoLock, &TZWDeSurface::EndUndoLock>;

// A guard for one command of the user: it makes one undo step, one repaint and one change of the
// selection.
class [[nodiscard]] TEditStep {
 public:
  explicit TEditStep(TEditorUndo& editor) : FUpdate(editor), FSelection(editor), FGroup(editor) {}

 private:
  TSurfaceUpdate FUpdate;
  TSelectionUpdate FSelection;
  TUndoGroup FGroup;
};

}  // namespace orv
