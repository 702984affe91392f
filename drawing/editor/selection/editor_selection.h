// An editor's options and which shapes are selected. This is the lowest of the classes that make up
// TZWDeCustomEditor, each of which is never used alone.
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

  // In the order in which they were selected. The span lasts until the selection changes.
  TShapeSpan Selections() const { return FSelection; }
  std::vector<TZWDeShapeBase*> GetSelections() const { return FSelection; }
  // Without data widgets: they can be selected too, but have no place on the page.
  std::vector<TZWDeShapeBase*> SeenSelections() const;
  int SelectionCount() const { return static_cast<int>(FSelection.size()); }
  // Null for an index outside the list.
  TZWDeShapeBase* GetSelection(int index) const;
  bool IsSelected(const TZWDeShapeBase* shape) const;
  // Only what lies directly on a layer, when neither is hidden or locked.
  bool CanSelect(const TZWDeShapeBase* shape) const;

  // Null when no selected shape is of that class.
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

  // The box around the selected shapes as they lie unturned, and as they show.
  TRectF GetSelectionBounds() const override;
  TRectF SelectionRectangle() const;

  // Alone. Null selects none; a shape that cannot be selected changes nothing.
  void Select(TZWDeShapeBase* shape);
  void SelectList(TShapeSpan shapes);
  void SelectAll();
  // What touches the rectangle, in internal units; with `fullSatisfy` what lies wholly inside.
  void SelectIn(const TRectF& r, bool fullSatisfy);
  void AddSelection(TZWDeShapeBase* shape) { AddSelections({&shape, 1}); }
  void AddSelections(TShapeSpan shapes);
  void RemoveSelection(TZWDeShapeBase* shape) { RemoveSelections({&shape, 1}); }
  void RemoveSelections(TShapeSpan shapes);
  void ClearSelection() { SelectList({}); }
  // Back to front, without an event.
  void SortSelection();
  // Drops what is gone and what the options no longer allow.
  void UpdateSelection();
  void RefineSelections() override;

  // Within a batch the selection changes at once, but its event comes once, at the outermost end.
  void BeginSelectionUpdate() { FBatch.Begin(); }
  void EndSelectionUpdate();

  NotifyEvent OnSelectionChange;

 protected:
  explicit TEditorSelection(QWidget* parent) : TZWDeSurface(parent) {}

  // Whether the user may touch it: neither hidden nor locked nor on its way out.
  static bool IsEditable(const TZWDeShapeBase& shape) {
    return shape.Visible() && !shape.Locked() && !shape.InDestroy();
  }
  // The editable shapes of the editable layers, back to front.
  std::vector<TZWDeShapeBase*> EditableShapes() const;
  // Also of a shape that is being destroyed.
  bool IsInSelection(const TZWDeShapeBase& shape) const { return FSelected.contains(&shape); }

  // TellClients(&TZWDeEditorClient::DoNewShape, shape)
  template <typename Tell, typename... Arguments>
  void TellClients(Tell tell, Arguments&... arguments) {
    Clients().Tell([&](TZWDeSurfaceClient& client) {
      if (auto* const own = dynamic_cast<TZWDeEditorClient*>(&client)) (own->*tell)(arguments...);
    });
  }
  // The clients first, then the editor's own event.
  void Announce(void (TZWDeEditorClient::*tell)(), const NotifyEvent& event);
  void SelectionChanged();

  // Hooks, run before anybody else hears of it.
  virtual void DoSelectionChanged() {}
  virtual void EditOptionsChanged() { UpdateSelection(); }

  void DoShapeRemoved(TZWDeShapeBase& shape) override;
  void DoLayerRemoved(TZWDeLayer&) override { UpdateSelection(); }

 private:
  template <typename F>
  void DeselectIf(F isDropped);
  // False when the same shapes were selected before.
  bool Replace(TShapeSpan shapes);
  // Without zwdoMultiSelect only the first of each layer.
  void SelectOnLayers(std::vector<TZWDeShapeBase*> shapes);

  TZWDeEditOptions FEditOptions = kDefaultEditOptions;
  std::vector<TZWDeShapeBase*> FSelection;
  std::unordered_set<const TZWDeShapeBase*> FSelected;  // the same shapes, to be found quickly
  TNesting FBatch;
  bool FChangePending = false;
  bool FRefinePending = false;
};

using TSelectionUpdate = THold<TEditorSelection, &TEditorSelection::BeginSelectionUpdate,
                               &TEditorSelection::EndSelectionUpdate>;

}  // namespace orv
