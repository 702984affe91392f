#include "drawing/editor/commands/editor_commands.h"

#include <ranges>

namespace orv {
namespace {

// Calls `change` for each of the shapes that still exists. A change can destroy other shapes, such
// as a variable that no object uses any more.
void ChangeEach(TShapeSpan shapes, const std::function<void(TZWDeShapeBase&)>& change) {
  // One notifier for all would search its list for each shape, which is slow for thousands.
  std::vector<TZWDeShapeNotifier> watched(shapes.size());
  for (size_t i = 0; i < shapes.size(); ++i) watched[i].RegisterShape(*shapes[i]);
  AwaitEach(kChangingShapes, watched, [&](const TZWDeShapeNotifier& one) {
    if (TZWDeShapeBase* const shape = one.Shapes(0)) change(*shape);
  });
}

}  // namespace

void TEditorCommands::DeleteSelection() {
  if (SelectionCount() == 0) return;
  bool canDelete = true;
  if (OnBeforeDeleteSelection) OnBeforeDeleteSelection(*this, canDelete);
  if (!canDelete) return;
  const TEditStep step(*this);
  // Deleting front to back leaves a layer the fewest shapes to shift.
  SortSelection();
  // This is a copy, so that shapes which a handler selects meanwhile are not deleted. Shapes that
  // are destroyed along with another one are no longer selected.
  const std::vector<TZWDeShapeBase*> shapes = GetSelections();
  AwaitEach(kChangingShapes, shapes | std::views::reverse, [this](TZWDeShapeBase* shape) {
    if (IsSelected(shape)) shape->Destroy();
  });
}

void TEditorCommands::Restack(void (TZWDeContainer::*move)(TZWDeShapeBase&)) {
  if (SelectionCount() == 0) return;
  const TEditStep step(*this);
  std::vector<TZWDeShapeBase*> shapes = GetSelections();
  std::ranges::reverse(shapes);
  ChangeEach(shapes, [move](TZWDeShapeBase& shape) { (shape.GetOwner()->*move)(shape); });
}

TZWDeGroup* TEditorCommands::Group(TShapeSpan shapes) {
  const TSurfaceUpdate update(*this);
  const TSelectionUpdate selection(*this);
  TZWDeGroup* const group = TEditorUndo::Group(shapes);
  if (group) Select(group);
  return group;
}

TZWDePackage* TEditorCommands::Pack(TShapeSpan shapes) {
  const TSurfaceUpdate update(*this);
  const TSelectionUpdate selection(*this);
  TZWDePackage* const pack = TEditorUndo::Pack(shapes);
  if (pack) Select(pack);
  return pack;
}

void TEditorCommands::GroupSelection() {
  SortSelection();
  Group(GetSelections());
}

void TEditorCommands::PackSelection() {
  if (SelectionCount() == 0) return;
  // The pack is added to the layer of the first shape.
  const TSkipDefaults skip(GetSelection(0)->GetLayer());
  Pack(GetSelections());
}

void TEditorCommands::UngroupSelection() {
  if (auto* const group = GetFirstInSelection<TZWDeGroup>()) Ungroup(*group);
}

void TEditorCommands::UnpackSelection() {
  for (TZWDeShapeBase* const shape : Selections()) {
    // Texts and barcodes are packs too, but must not be taken apart.
    auto* const pack = dynamic_cast<TZWDePackage*>(shape);
    if (pack && pack->Has(TZWDeShapeStyle::zwssIsContainer)) return Unpack(*pack);
  }
}

void TEditorCommands::Lock(TShapeSpan shapes) {
  if (shapes.empty()) return;
  const TEditStep step(*this);
  ChangeEach(shapes, [](TZWDeShapeBase& shape) { shape.SetLocked(true); });
}

void TEditorCommands::AssignDefaultProperties(TShapeSpan shapes) {
  TZWDeLayer* const layer = GetActiveLayer();
  if (!layer || shapes.empty()) return;
  const TEditStep step(*this);
  ChangeEach(shapes,
             [layer](TZWDeShapeBase& shape) { layer->AssignDefaultPropertiesToShape(shape); });
}

}  // namespace orv
