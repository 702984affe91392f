#include "drawing/editor/commands/editor_commands.h"

#include <ranges>

namespace orv {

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
  const std::vector<TZWDeShapeBase*> shapes = GetSelections();
  AwaitEach(kChangingShapes, shapes | std::views::reverse,
            [move](TZWDeShapeBase* shape) { (shape->GetOwner()->*move)(*shape); });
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
  AwaitEach(kChangingShapes, shapes, [](TZWDeShapeBase* shape) { shape->SetLocked(true); });
}

void TEditorCommands::AssignDefaultProperties(TShapeSpan shapes) {
  TZWDeLayer* const layer = GetActiveLayer();
  if (!layer || shapes.empty()) return;
  const TEditStep step(*this);
  AwaitEach(kChangingShapes, shapes,
            [layer](TZWDeShapeBase* shape) { layer->AssignDefaultPropertiesToShape(*shape); });
}

}  // namespace orv
