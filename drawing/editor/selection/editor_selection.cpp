#include "drawing/editor/selection/editor_selection.h"

#include <ranges>

namespace orv {

using enum TZWDeEditOption;

namespace {

TRectF BoxAround(TShapeSpan shapes, TRectF (TZWDeShapeBase::*boundsOf)() const) {
  if (shapes.empty()) return {};
  TRectF box = (shapes.front()->*boundsOf)();
  for (const TZWDeShapeBase* const shape : shapes) box = box.United((shape->*boundsOf)());
  return box;
}

}  // namespace

void TEditorSelection::SetEditOptions(TZWDeEditOptions value) {
  if (value == FEditOptions) return;
  FEditOptions = value;
  EditOptionsChanged();
}

void TEditorSelection::Announce(void (TZWDeEditorClient::*tell)(), const NotifyEvent& event) {
  TellClients(tell);
  if (event) event(*this);
}

TZWDeShapeBase* TEditorSelection::GetSelection(int index) const {
  return index >= 0 && index < SelectionCount() ? FSelection[static_cast<size_t>(index)] : nullptr;
}

bool TEditorSelection::IsSelected(const TZWDeShapeBase* shape) const {
  return FSelected.contains(shape) && CanSelect(shape);
}

bool TEditorSelection::CanSelect(const TZWDeShapeBase* shape) const {
  if (!Has(zwdoCanSelect) || !shape || shape->GetSurface() != this) return false;
  TZWDeContainer* const owner = shape->GetOwner();
  return owner && owner->AsLayer() && IsEditable(*owner) && IsEditable(*shape);
}

std::vector<TZWDeShapeBase*> TEditorSelection::SeenSelections() const {
  std::vector<TZWDeShapeBase*> shapes = FSelection;
  std::erase_if(shapes, [](auto* shape) { return shape->Has(TZWDeShapeStyle::zwssNoPreview); });
  return shapes;
}

TRectF TEditorSelection::GetSelectionBounds() const {
  return BoxAround(SeenSelections(), &TZWDeShapeBase::GetBounds);
}

TRectF TEditorSelection::SelectionRectangle() const {
  return BoxAround(SeenSelections(), &TZWDeShapeBase::GetRotatedBounds);
}

std::vector<TZWDeShapeBase*> TEditorSelection::EditableShapes() const {
  std::vector<TZWDeShapeBase*> shapes;
  for (int i = 0; i < GetLayerCount(); ++i) {
    if (!IsEditable(*GetLayer(i))) continue;
    for (const ShapePtr& shape : GetLayer(i)->Items()) {
      if (IsEditable(*shape)) shapes.push_back(shape.get());
    }
  }
  return shapes;
}

bool TEditorSelection::Replace(TShapeSpan shapes) {
  std::vector<TZWDeShapeBase*> selection;
  std::unordered_set<const TZWDeShapeBase*> selected(shapes.size());
  for (TZWDeShapeBase* const shape : shapes) {
    if (CanSelect(shape) && selected.insert(shape).second) selection.push_back(shape);
  }
  const bool differs = selected != FSelected;
  FSelected.swap(selected);
  FSelection.swap(selection);
  const TSurfaceUpdate update(*this);
  for (TZWDeShapeBase* const former : selection) former->ClearSelection();
  return differs;
}

void TEditorSelection::Select(TZWDeShapeBase* shape) {
  if (!shape) return ClearSelection();
  const bool isTheOne = SelectionCount() == 1 && FSelection.front() == shape;
  if (!isTheOne && CanSelect(shape)) SelectList({&shape, 1});
}

void TEditorSelection::SelectList(TShapeSpan shapes) {
  if (!Has(zwdoMultiSelect)) {
    const auto first = std::ranges::find_if(shapes, [this](auto* s) { return CanSelect(s); });
    shapes = TShapeSpan(first, first == shapes.end() ? 0 : 1);
  }
  if (Replace(shapes)) SelectionChanged();
}

void TEditorSelection::SelectOnLayers(std::vector<TZWDeShapeBase*> shapes) {
  if (!Has(zwdoMultiSelect)) {
    const auto others = std::ranges::unique(shapes, {}, &TZWDeShapeBase::GetOwner);
    shapes.erase(others.begin(), others.end());
  }
  if (Replace(shapes) || !FSelection.empty()) SelectionChanged();
}

void TEditorSelection::SelectAll() {
  SelectOnLayers(EditableShapes());
}

void TEditorSelection::SelectIn(const TRectF& r, bool fullSatisfy) {
  if (r.IsEmpty()) return ClearSelection();
  std::vector<TZWDeShapeBase*> shapes = EditableShapes();
  std::erase_if(shapes, [&](const TZWDeShapeBase* shape) {
    return fullSatisfy ? r.United(shape->GetBounds()) != r : !shape->InRect(r);
  });
  SelectOnLayers(std::move(shapes));
}

void TEditorSelection::AddSelections(TShapeSpan shapes) {
  const size_t count = FSelection.size();
  for (TZWDeShapeBase* const shape : shapes) {
    if (CanSelect(shape) && FSelected.insert(shape).second) FSelection.push_back(shape);
  }
  if (FSelection.size() == count) return;
  if (!Has(zwdoMultiSelect)) Replace(Selections().last(1));
  SelectionChanged();
}

template <typename F>
void TEditorSelection::DeselectIf(F isDropped) {
  std::vector<TZWDeShapeBase*> dropped;
  std::ranges::copy_if(FSelection, std::back_inserter(dropped), isDropped);
  if (dropped.empty()) return;
  for (const TZWDeShapeBase* const shape : dropped) FSelected.erase(shape);
  std::erase_if(FSelection, [this](auto* shape) { return !FSelected.contains(shape); });
  {
    const TSurfaceUpdate update(*this);
    for (TZWDeShapeBase* const shape : dropped) shape->ClearSelection();
  }
  SelectionChanged();
}

void TEditorSelection::RemoveSelections(TShapeSpan shapes) {
  const std::unordered_set<const TZWDeShapeBase*> named(shapes.begin(), shapes.end());
  DeselectIf([&](const TZWDeShapeBase* shape) { return named.contains(shape); });
}

void TEditorSelection::SortSelection() {
  std::ranges::sort(FSelection, {}, [](const TZWDeShapeBase* shape) {
    return std::pair(shape->GetOwner()->GetIndex(), shape->GetIndex());
  });
}

void TEditorSelection::UpdateSelection() {
  DeselectIf([this](const TZWDeShapeBase* shape) {
    return !CanSelect(shape) || (!Has(zwdoMultiSelect) && shape != FSelection.back());
  });
}

void TEditorSelection::RefineSelections() {
  FRefinePending = FBatch.IsOpen();
  if (!FRefinePending) DeselectIf([this](auto* shape) { return !CanSelect(shape); });
}

void TEditorSelection::DoShapeRemoved(TZWDeShapeBase& shape) {
  if (FSelected.erase(&shape) == 0) return;
  // Searches from the end, because undoing a paste removes thousands of shapes, the last one first.
  FSelection.erase(std::ranges::find(FSelection | std::views::reverse, &shape).base() - 1);
  SelectionChanged();
}

void TEditorSelection::EndSelectionUpdate() {
  if (!FBatch.End()) return;
  if (FRefinePending) RefineSelections();
  if (FChangePending) SelectionChanged();
}

void TEditorSelection::SelectionChanged() {
  FChangePending = FBatch.IsOpen();
  if (FChangePending) return;
  Changed(false);
  DoSelectionChanged();
  Announce(&TZWDeEditorClient::DoSelectionChange, OnSelectionChange);
}

}  // namespace orv
