#include "drawing/editor/undo/undo_buffer.h"

#include <ranges>
#include <string_view>
#include <vector>

#include "base/scope_guard.h"

namespace orv {

pugi::xml_node TUndoBuffer::AppendStep(const char* name) {
  ++FCount;
  return FRoot.append_child(name);
}

pugi::xml_node TUndoBuffer::OpenGroup() {
  if (!FOpenStep) return FOpenStep = AppendStep(FNames.Group);
  if (std::string_view(FOpenStep.name()) == FNames.Record) {
    const pugi::xml_node first = std::exchange(FOpenStep, FRoot.append_child(FNames.Group));
    FOpenStep.append_move(first);
  }
  return FOpenStep;
}

void TUndoBuffer::BeginGroup() {
  FGroups.Begin();
  OpenGroup();
}

void TUndoBuffer::End(TNesting& nesting) {
  nesting.End();
  if (!FGroups.IsOpen() && !FActions.IsOpen()) CloseStep();
}

void TUndoBuffer::EndAllActions() {
  while (InAction()) EndAction();
}

pugi::xml_node TUndoBuffer::AppendRecord() {
  if (FOpenStep || FGroups.IsOpen()) return OpenGroup().append_child(FNames.Record);
  const pugi::xml_node record = AppendStep(FNames.Record);
  if (InAction()) FOpenStep = record;
  return record;
}

void TUndoBuffer::TakeNewest(const std::function<void(pugi::xml_node)>& use) {
  if (IsEmpty()) return;
  CloseStep();
  --FCount;
  // Outside the root element, the step is safe from changes of the buffer while it is used.
  const pugi::xml_node step = FDocument.append_move(FRoot.last_child());
  const base::ScopeGuard drop([&] { FDocument.remove_child(step); });
  if (std::string_view(step.name()) == FNames.Record) return use(step);
  const std::vector<pugi::xml_node> records(step.begin(), step.end());
  AwaitEach(kChangingShapes, records | std::views::reverse, use);
}

bool TUndoBuffer::Trim(int limit) {
  if (FCount <= limit) return false;
  if (limit == 0) CloseStep();
  for (; FCount > limit; --FCount) FRoot.remove_child(FRoot.first_child());
  return true;
}

}  // namespace orv
