// The menu commands of an editor: deleting, stacking, joining and locking the selected shapes, and
// the clipboard. Each command that changes the drawing is one undo step.
#pragma once

#include <unordered_set>

#include "drawing/editor/undo/editor_undo.h"

namespace orv {

// Copied shapes are pasted beside their originals, cut ones at their old position.
enum class TCopyBehavior { Copy, Cut };

class ORVDRAWENGR_EXPORT TEditorCommands : public TEditorUndo {
 public:
  void DeleteSelection();

  // The overloads without a layer restack the selected shapes within their layers.
  using TEditorUndo::BringForward;
  using TEditorUndo::BringToFront;
  using TEditorUndo::SendBackward;
  using TEditorUndo::SendToBack;
  void BringToFront() { Restack(&TZWDeContainer::BringToFront); }
  void SendToBack() { Restack(&TZWDeContainer::SendToBack); }
  void BringForward() { Restack(&TZWDeContainer::BringForward); }
  void SendBackward() { Restack(&TZWDeContainer::SendBackward); }

  // Joins the shapes and selects the new group or pack.
  TZWDeGroup* Group(TShapeSpan shapes) override;
  TZWDePackage* Pack(TShapeSpan shapes) override;
  void GroupSelection();
  void PackSelection();
  // Take apart only the first selected group or pack.
  void UngroupSelection();
  void UnpackSelection();

  void Lock(TShapeSpan shapes);
  void LockSelection() { Lock(GetSelections()); }
  // Apply the default pen, brush and gradient of the active layer, whichever layer the shapes are
  // on. Do nothing without an active layer.
  void AssignDefaultPropertiesToAll() { AssignDefaultProperties(EditableShapes()); }
  void AssignDefaultPropertiesToSelection() { AssignDefaultProperties(GetSelections()); }

  void CopyToClipboard() override { CopyToClipboard(TCopyBehavior::Copy); }
  void CopyToClipboard(TCopyBehavior behavior);
  void CutToClipboard() override;
  // Pastes onto the active layer and selects the new shapes.
  void PasteFromClipboard() override;
  bool HasClipboardData() const override { return FHasClipboardData; }
  bool HasClipboardProfileData() const { return FHasClipboardProfileData; }
  // Updates the results of HasClipboardData and HasClipboardProfileData. Called automatically
  // whenever the clipboard changes.
  void UpdateClipboardData();

  // A handler that clears `canDelete` prevents the deletion of the whole selection.
  std::function<void(TZWDeSurface& sender, bool& canDelete)> OnBeforeDeleteSelection;
  NotifyEvent OnClipboardChange;
  // Fired twice for each pasted shape and each of its members: before it is loaded, and after it
  // has been added to the layer. The handlers must not destroy shapes.
  ShapeEvent OnBeforeLoadingDuringPaste;
  ShapeEvent OnAfterLoadingDuringPaste;
  NotifyEvent OnAfterPasteFromClipboard;
  // Fired when the clipboard holds no shapes: first with its first MIME type, then with the next
  // one as long as the handler sets `next`.
  std::function<void(TZWDeSurface& sender, const QString& format, bool& next)>
      OnPasteCustomClipboardFormats;
  // Set as OnLoadError of each pasted shape.
  decltype(TZWDeShapeBase::OnLoadError) OnShapeLoadError;

 protected:
  explicit TEditorCommands(QWidget* parent);

 private:
  void Restack(void (TZWDeContainer::*move)(TZWDeShapeBase&));
  void AssignDefaultProperties(TShapeSpan shapes);
  void PasteShapes(TZWDeLayer& layer);
  void LoadPasted(TZWDeShapeBase& shape, pugi::xml_node node, std::unordered_set<uint32_t>& taken);
  void AnnouncePasted(TZWDeShapeBase& shape);
  void PasteCustomFormats(const QStringList& formats);

  int FPasteDisplacementValue = 0;  // the number of pastes since the last copy
  bool FHasClipboardData = false;
  bool FHasClipboardProfileData = false;
};

}  // namespace orv
