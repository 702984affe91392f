// An editor's options and its selected shapes. This is the lowest of the base classes of
// TZWDeCustomEditor; none of them is used alone.
#pragma once

#include <unordered_set>

#include "drawing/editor/clients/editor_client.h"
#include "drawing/editor/settings/edit_options.h"
#include "drawing/surface/surface.h"

namespace orv {

using TShapeSpan = std::span<TZWDeShapeBase* const>;

class ORVDRAWENGR_EXPORT TEditorSelection : public TZWDeSurface {
 public:
  TZWDeEditOptions EditOptions() const { return FEditOptions; }
  void SetEditOptions(TZWDeEditOptions value);
  bool Has(TZWDeEditOption option) const { return FEditOptions.Contains(option); }

  // The selected shapes in the order in which they were selected. The span is valid until the
  // selection changes.
  TShapeSpan Selections() const { return FSelection; }
  std::vector<TZWDeShapeBase*> GetSelections() const { return FSelection; }
  // The selected shapes without data widgets, which can be selected too but are not visible on the
  // page.
  std::vector<TZWDeShapeBase*> SeenSelections() const;
  int SelectionCount() const { return static_cast<int>(FSelection.size()); }
  // Null for an index outside the list.
  TZWDeShapeBase* GetSelection(int index) const;
  bool IsSelected(const TZWDeShapeBase* shape) const;
  // Whether the shape can be selected: it must lie directly on a layer, and neither of them may be
  // hidden or locked.
  bool CanSelect(const TZWDeShapeBase* shape) const;

  // The first selected shape of class T, null for none.
  template <typename T>
  T* GetFirstInSelection() const {
    for (TZWDeShapeBase* const shape : FSelection) {
      if (T* const found = dynamic_cast<T*>(shape)) return found;
    }
    return nullptr;
  }
  template <typename T>
  bool SelectionContains() const {
    return GetFirstInSelection<T>() != nullptr;
  }
  bool GroupInSelection() const { return SelectionContains<TZWDeGroup>(); }

  // The bounding box of the selected shapes. GetSelectionBounds ignores their rotation,
  // SelectionRectangle includes it.
  TRectF GetSelectionBounds() const override;
  TRectF SelectionRectangle() const;

  // Selects only this shape. Null clears the selection; a shape that cannot be selected changes
  // nothing.
  void Select(TZWDeShapeBase* shape);
  void SelectList(TShapeSpan shapes);
  void SelectAll();
  // Selects the shapes that touch a rectangle in internal units or, with `fullSatisfy`, those that
  // lie completely inside.
  void SelectIn(const TRectF& r, bool fullSatisfy);
  void AddSelection(TZWDeShapeBase* shape) { AddSelections({&shape, 1}); }
  void AddSelections(TShapeSpan shapes);
  void RemoveSelection(TZWDeShapeBase* shape) { RemoveSelections({&shape, 1}); }
  void RemoveSelections(TShapeSpan shapes);
  void ClearSelection() { SelectList({}); }
  // Sorts the selected shapes back to front. Fires no event.
  void SortSelection();
  // Deselects shapes that were hidden or locked, or that the options no longer allow.
  void UpdateSelection();
  void RefineSelections() override;

  // Within a batch the selection changes at once, but its event is fired once, when the outermost
  // batch ends.
  void BeginSelectionUpdate() { FBatch.Begin(); }
  void EndSelectionUpdate();

  NotifyEvent OnSelectionChange;

 protected:
  explicit TEditorSelection(QWidget* parent) : TZWDeSurface(parent) {}

  // Whether the user may edit the shape: it is neither hidden nor locked nor being destroyed.
  static bool IsEditable(const TZWDeShapeBase& shape) {
    return shape.Visible() && !shape.Locked() && !shape.InDestroy();
  }
  // The editable shapes of the editable layers, back to front.
  std::vector<TZWDeShapeBase*> EditableShapes() const;
  // As IsSelected, but true also for a selected shape that is being destroyed.
  bool IsInSelection(const TZWDeShapeBase& shape) const { return FSelected.contains(&shape); }

  // Calls a function of each editor client: TellClients(&TZWDeEditorClient::DoNewShape, shape)
  template <typename Tell, typename... Arguments>
  void TellClients(Tell tell, Arguments&... arguments) {
    Clients().Tell([&](TZWDeSurfaceClient& client) {
      if (auto* const own = dynamic_cast<TZWDeEditorClient*>(&client)) (own->*tell)(arguments...);
    });
  }
  // Notifies the clients, then fires the editor's own event.
  void Announce(void (TZWDeEditorClient::*tell)(), const NotifyEvent& event);
  void SelectionChanged();

  // Hooks for derived classes, called before the clients are notified and the events are fired.
  virtual void DoSelectionChanged() {}
  virtual void EditOptionsChanged() { UpdateSelection(); }

  void DoShapeRemoved(TZWDeShapeBase& shape) override;
  void DoLayerRemoved(TZWDeLayer&) override { UpdateSelection(); }

 private:
  template <typename F>
  void DeselectIf(F isDropped);
  // Replaces the selection. Returns false when the same shapes were selected before.
  bool Replace(TShapeSpan shapes);
  // Selects the shapes or, without zwdoMultiSelect, only the first one of each layer.
  void SelectOnLayers(std::vector<TZWDeShapeBase*> shapes);

  TZWDeEditOptions FEditOptions = kDefaultEditOptions;
  std::vector<TZWDeShapeBase*> FSelection;
  std::unordered_set<const TZWDeShapeBase*> FSelected;  // the same shapes, for quick lookup
  TNesting FBatch;
  bool FChangePending = false;
  bool FRefinePending = false;
};

using TSelectionUpdate = THold<TEditorSelection, &TEditorSelection::BeginSelectionUpdate,
                               &TEditorSelection::EndSelectionUpdate>;

}  // namespace orv
