#include "model/document/parts/collection.h"

#include "model/base/errors.h"
#include "model/base/stored_fields.h"

namespace orv {

TzelCollectionItem::TzelCollectionItem(TzelCustomCollection& collection)
    : TzelPersistent(&collection) {}

TzelCustomCollection& TzelCollectionItem::Collection() const {
  return static_cast<TzelCustomCollection&>(*Owner().Part);
}

int TzelCollectionItem::Index() const {
  return Collection().IndexOf(this);
}

void TzelCollectionItem::SetIndex(int value) {
  Collection().Move(Index(), value);
}

void TzelCollectionItem::InternalChanged() {
  if (!GetNotifyLocked()) Changed();
}

TzelCustomCollection::~TzelCustomCollection() {
  // Items are deleted one by one, because the destructor of an item may access the others.
  while (!FItems.empty()) {
    const ItemPtr last = std::move(FItems.back());
    FItems.pop_back();
  }
}

int TzelCustomCollection::IndexOf(const TzelCollectionItem* item) const {
  const auto found = std::ranges::find(FItems, item, &ItemPtr::get);
  return found == FItems.end() ? -1 : static_cast<int>(found - FItems.begin());
}

TzelCollectionItem& TzelCustomCollection::ItemAt(int index) const {
  if (index < 0 || index >= Count()) throw EzelOutOfRange();
  return *FItems[static_cast<size_t>(index)];
}

TzelCollectionItem& TzelCustomCollection::AddItem() {
  ItemPtr item = CreateItem();
  TzelCollectionItem& added = *FItems.emplace_back(std::move(item));
  ItemAdded(added);
  Changed();
  return added;
}

void TzelCustomCollection::Delete(int index) {
  ItemDeleting(ItemAt(index));
  ItemPtr deleted = std::move(FItems[static_cast<size_t>(index)]);
  FItems.erase(FItems.begin() + index);
  deleted.reset();
  Changed();
}

void TzelCustomCollection::Move(int from, int to) {
  if (&ItemAt(from) == &ItemAt(to)) return;
  ItemPtr moved = std::move(FItems[static_cast<size_t>(from)]);
  FItems.erase(FItems.begin() + from);
  FItems.insert(FItems.begin() + to, std::move(moved));
  Changed();
}

void TzelCustomCollection::Clear() {
  if (FItems.empty()) return;
  const TPartUpdate update(*this);
  while (!FItems.empty()) Delete(Count() - 1);
}

void TzelCustomCollection::LoadFromXML(pugi::xml_node node) {
  const TPartUpdate update(*this);
  Clear();
  for (const pugi::xml_node child : node.children("o")) AddItem().LoadFromXML(child);
}

void TzelCustomCollection::SaveToXML(pugi::xml_node node) const {
  for (const ItemPtr& item : FItems) item->SaveToXML(xml::AppendPart(node, "o", item->ClassName()));
}

}  // namespace orv
