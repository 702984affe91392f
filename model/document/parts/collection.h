// A part that is a list of parts, which it owns: profiles, formula steps, connections.
//
//   class TStep : public TzelCollectionItem {
//     explicit TStep(TzelCustomCollection& collection);
//     void Assign(const TStep& source);
//   };
//   class TSteps : public TzelCollection<TStep> { ... };
#pragma once

#include <memory>
#include <ranges>
#include <vector>

#include "model/document/parts/persistent.h"

namespace orv {

class TzelCustomCollection;

class ZELOBJECTSDB_EXPORT TzelCollectionItem : public TzelPersistent {
 public:
  explicit TzelCollectionItem(TzelCustomCollection& collection);

  TzelCustomCollection& Collection() const;
  int Index() const;
  // Moves the item. Throws EzelOutOfRange.
  void SetIndex(int value);

  // Reports a change, unless the item's notifications are locked.
  void InternalChanged();
};

// The base class of all lists of parts. Adding, deleting and moving items report a change. The
// list's own identifier is not stored.
class ZELOBJECTSDB_EXPORT TzelCustomCollection : public TzelPersistent {
 public:
  using TzelPersistent::TzelPersistent;
  ~TzelCustomCollection() override;

  int Count() const { return static_cast<int>(FItems.size()); }
  // Returns -1 for an item of another list.
  int IndexOf(const TzelCollectionItem* item) const;
  // Throws EzelOutOfRange.
  void Delete(int index);
  // Throws EzelOutOfRange.
  void Move(int from, int to);
  void Clear();

  // Replaces the items by those of the "o" elements.
  void LoadFromXML(pugi::xml_node node) override;
  // Writes an "o" element for each item.
  void SaveToXML(pugi::xml_node node) const override;

 protected:
  using ItemPtr = std::unique_ptr<TzelCollectionItem>;

  const std::vector<ItemPtr>& Items() const { return FItems; }
  TzelCollectionItem& ItemAt(int index) const;
  TzelCollectionItem& AddItem();

  virtual ItemPtr CreateItem() = 0;
  // Called when an item was added to the list.
  virtual void ItemAdded(TzelCollectionItem&) {}
  // Called before an item leaves the list, but not by the list's destructor.
  virtual void ItemDeleting(TzelCollectionItem&) {}

 private:
  std::vector<ItemPtr> FItems;
};

template <typename Item>
class TzelCollection : public TzelCustomCollection {
 public:
  using TzelCustomCollection::TzelCustomCollection;

  Item& Add() { return static_cast<Item&>(AddItem()); }
  // Throws EzelOutOfRange.
  Item& GetItem(int index) const { return static_cast<Item&>(ItemAt(index)); }
  // For loops that neither add nor delete items: for (TStep& step : steps.All())
  auto All() const { return Items() | std::views::transform(Unwrap); }

  void Assign(const TzelCollection& source) {
    if (&source == this) return;
    const TPartUpdate update(*this);
    Clear();
    for (const Item& item : source.All()) Add().Assign(item);
  }

 protected:
  ItemPtr CreateItem() override { return std::make_unique<Item>(*this); }

 private:
  static Item& Unwrap(const ItemPtr& item) { return static_cast<Item&>(*item); }
};

}  // namespace orv
