// What the menus of an editor do with the selection: deleting, stacking, joining, locking, and the
// clipboard. Each is one step to undo, and nothing at all without a selection.
#pragma once

#include <unordered_set>

#include "drawing/editor/undo/editor_undo.h"

namespace orv {

// Copied shapes are pasted beside their originals, cut ones where they were.
enum class TCopyBehavior { Copy, Cut };

class ORVDRAWENGR_EXPORT TEditorCommands : public TEditorUndo {
 public:
  void DeleteSelection();

  // Those without a layer move the selected shapes within their layers.
  using TEditorUndo::BringForward;
  using TEditorUndo::BringToFront;
  using TEditorUndo::SendBackward;
  using TEditorUndo::SendToBack;
  void BringToFront() { Restack(&TZWDeContainer::BringToFront); }
  void SendToBack() { Restack(&TZWDeContainer::SendToBack); }
  void BringForward() { Restack(&TZWDeContainer::BringForward); }
  void SendBackward() { Restack(&TZWDeContainer::SendBackward); }

  // The new group or pack is selected.
  TZWDeGroup* Group(TShapeSpan shapes) override;
  TZWDePackage* Pack(TShapeSpan shapes) override;
  void GroupSelection();
  void PackSelection();
  // Only the first one that is selected.
  void UngroupSelection();
  void UnpackSelection();

  void Lock(TShapeSpan shapes);
  void LockSelection() { Lock(GetSelections()); }
  // Those of the active layer, whichever layer the shapes lie on. Nothing without one.
  void AssignDefaultPropertiesToAll() { AssignDefaultProperties(EditableShapes()); }
  void AssignDefaultPropertiesToSelection() { AssignDefaultProperties(GetSelections()); }

  void CopyToClipboard() override { CopyToClipboard(TCopyBehavior::Copy); }
  void CopyToClipboard(TCopyBehavior behavior);
  void CutToClipboard() override;
  // Onto the active layer; the new shapes are selected.
  void PasteFromClipboard() override;
  bool HasClipboardData() const override { return FHasClipboardData; }
  bool HasClipboardProfileData() const { return FHasClipboardProfileData; }
  // Runs by itself whenever the clipboard changes.
  void UpdateClipboardData();

  // Clearing `canDelete` keeps the whole selection.
  std::function<void(TZWDeSurface& sender, bool& canDelete)> OnBeforeDeleteSelection;
  NotifyEvent OnClipboardChange;
  // For each pasted shape and each member of it: before it loads, and when it lies on the layer.
  // The handlers must not destroy shapes.
  ShapeEvent OnBeforeLoadingDuringPaste;
  ShapeEvent OnAfterLoadingDuringPaste;
  NotifyEvent OnAfterPasteFromClipboard;
  // When the clipboard holds no shapes: with its first MIME type, and with the next for as long as
  // the handler sets `next`.
  std::function<void(TZWDeSurface& sender, const QString& format, bool& next)>
      OnPasteCustomClipboardFormats;
  // Becomes OnLoadError of each pasted shape.
  decltype(TZWDeShapeBase::OnLoadError) OnShapeLoadError;

 protected:
  explicit TEditorCommands(QWidget* parent);

 private:
  void Restack(void (TZWDeContainer::*move)(TZWDeShapeBase&));
  void AssignDefaultProperties(TShapeSpan shapes);
  void PasteShapes(TZWDeLayer& layer);
  void LoadPasted(TZWDeShapeBase& shape, pugi::xml_node node, std::unordered_set<uint32_t>& taken);
  void AnnouncePasted(TZWDeShapeBase& shape);
  void PasteCustomFormats();

  int FPasteDisplacementValue = 0;  // the pastes since the last copy
  bool FHasClipboardData = false;
  bool FHasClipboardProfileData = false;
};

}  // namespace orv
