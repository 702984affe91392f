#include "packages/aux/core/prompts/prompt_group.h"

#include "drawing/editor/undo/editor_undo.h"
#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"
#include "model/document/prompts/compound_prompts.h"
#include "model/document/prompts/prompt.h"
#include "model/objects/sources/printed_data.h"

namespace orv {

TzelPromptGroupItem::~TzelPromptGroupItem() {
  FOnAddRemovePrompt = {};
  Clear();
}

void TzelPromptGroupItem::SetObjectsDB(TzelObjectsDB* value) {
  if (value == FObjectsDB) return;
  if (Mode == TzelPromptGroupMode::zelpgmExclusive) Clear();
  FObjectsDB = value;
}

TzelCustomPromptBox* TzelPromptGroupItem::Get(int index) const {
  return index >= 0 && index < Count() ? FPromptElems[index] : nullptr;
}

TzelCustomPromptBox* TzelPromptGroupItem::BoxAt(QPoint screenPoint) const {
  return Get(FindFirst([&](const TzelCustomPromptBox& box) {
    return box.rect().contains(box.mapFromGlobal(screenPoint));
  }));
}

TzelCustomPromptBox& TzelPromptGroupItem::Insert(int index, TBoxPtr box) {
  if (index < 0 || index > Count()) index = Count();
  box->Join(*this);
  TzelCustomPromptBox& added = *box.release();
  FList.InsertItem(index, added);
  FPromptElems.insert(FPromptElems.begin() + index, &added);
  if (FOnAddRemovePrompt) FOnAddRemovePrompt();
  return added;
}

TzelCompoundPrompt* TzelPromptGroupItem::AddCompoundPrompt(
    const TzelCompoundPromptItem& association, int insertIndex) {
  if (!FObjectsDB) return nullptr;
  const TzelCompoundPrompts& compounds = FObjectsDB->GetCompoundPrompts();
  const int index = compounds.IndexOfAssociation(association);
  if (index < 0) return nullptr;
  TzelCompoundPrompt& compound = compounds.GetItem(index);
  if (compound.Active()) Insert(insertIndex, std::make_unique<TzelCompoundPromptEdit>(compound));
  return &compound;
}

void TzelPromptGroupItem::Delete(int index) {
  TzelCustomPromptBox* const box = Get(index);
  if (!box) return;
  FPromptElems.erase(FPromptElems.begin() + index);
  // This must come first. Otherwise losing the focus would write a value to a prompt that is being
  // deleted.
  box->Leave();
  FList.RemoveItem(*box);
  if (FOnAddRemovePrompt) FOnAddRemovePrompt();
}

void TzelPromptGroupItem::Clear() {
  // When a box is hidden, the focus moves on to the next one, so all boxes are left before the
  // first is deleted.
  for (TzelCustomPromptBox* const box : FPromptElems) box->Leave();
  while (Count() > 0) Delete(Count() - 1);
}

int TzelPromptGroupItem::FindFirst(
    const std::function<bool(const TzelCustomPromptBox&)>& test) const {
  for (int i = 0; i < Count(); ++i)
    if (test(*FPromptElems[i])) return i;
  return -1;
}

bool TzelPromptGroupItem::IsOfDocument(const TzelCustomPromptBox& box) const {
  return FObjectsDB && box.IsCompound(&FObjectsDB->GetCompoundPrompts());
}

int TzelPromptGroupItem::IndexOf(const TzelCustomPromptBox& box) const {
  return FindFirst([&](const TzelCustomPromptBox& other) { return &other == &box; });
}

int TzelPromptGroupItem::IndexOf(const QString& promptName) const {
  return FindFirst([&](const TzelCustomPromptBox& box) {
    TzelCompoundPrompt* const compound = box.CompoundPrompt();
    return (compound && compound->PromptList().IndexOfPrompt(promptName) >= 0) ||
           (box.GetPrompt() && box.GetPrompt()->Name() == promptName);
  });
}

int TzelPromptGroupItem::IndexOf(const TzelPrompt& prompt) const {
  return FindFirst([&](const TzelCustomPromptBox& box) {
    return box.FindEditBox(prompt) ||
           (IsOfDocument(box) &&
            box.CompoundPrompt()->PromptList().IndexOfPrompt(prompt.ID()) >= 0);
  });
}

TzelCompoundPrompt* TzelPromptGroupItem::FindLastCompound(
    const std::function<bool(const TzelCustomPromptBox&, TzelCompoundPrompt&)>& test) const {
  for (const TzelCustomPromptBox* const box : FPromptElems | std::views::reverse) {
    TzelCompoundPrompt* const compound = box->CompoundPrompt();
    if (compound && test(*box, *compound)) return compound;
  }
  return nullptr;
}

TzelCompoundPrompt* TzelPromptGroupItem::FindCompoundPrompt(
    const TzelCompoundPromptItem& association) const {
  return FindLastCompound([&](const TzelCustomPromptBox& box, TzelCompoundPrompt& compound) {
    return IsOfDocument(box) && compound.PromptList().IndexOf(&association) >= 0;
  });
}

TzelCompoundPrompt* TzelPromptGroupItem::FindCompoundPrompt(const QString& promptName) const {
  return FindLastCompound([&](const TzelCustomPromptBox&, TzelCompoundPrompt& compound) {
    return compound.PromptList().IndexOfPrompt(promptName) >= 0;
  });
}

TzelCompoundPrompt* TzelPromptGroupItem::CompoundPromptByItemName(const QString& promptName) const {
  return FindLastCompound([&](const TzelCustomPromptBox& box, TzelCompoundPrompt& compound) {
    return IsOfDocument(box) && compound.PromptList().IndexOfPrompt(promptName) >= 0;
  });
}

void TzelPromptGroupItem::FocusFirst() {
  if (Count() > 0 && Get(0)->Edit()) Get(0)->Edit()->setFocus();
}

bool TzelPromptGroupItem::ShowsTableOf(TzelPrompt& prompt) const {
  const IzelDatasource* const table = prompt.GetLookupDataLink().zelDatasource();
  return table && FObjectsDB && IsPrinted(*table, *FObjectsDB);
}

void TzelPromptGroupItem::Commit(TzelPrompt& prompt, const QString& text) {
  TZWDeSurface* const surface = FObjectsDB ? FObjectsDB->GetSurface() : nullptr;
  const TUndoLock noUndo(surface);
  const TSurfaceUpdate oneRepaint(surface);
  CommitPromptValue(prompt, text);
  if (OnPromptChange) OnPromptChange(*this, prompt);
}

void TzelPromptGroupItem::ReportLookupError(TzelPrompt& prompt, const QString& message) const {
  const auto* const source =
      dynamic_cast<const TzelDatasource*>(prompt.GetLookupDataLink().zelDatasource());
  if (OnError && source)
    OnError(source->DBConnection().Connections(), source->DBConnection(), message);
}

}  // namespace orv
