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

  // Changed, unless the item is locked.
  void InternalChanged();
};

// Adding, deleting and moving report a change. The list has no stored identity of its own.
class ZELOBJECTSDB_EXPORT TzelCustomCollection : public TzelPersistent {
 public:
  using TzelPersistent::TzelPersistent;
  ~TzelCustomCollection() override;

  int Count() const { return static_cast<int>(FItems.size()); }
  // -1 for an item of another list.
  int IndexOf(const TzelCollectionItem* item) const;
  // These throw EzelOutOfRange.
  void Delete(int index);
  void Move(int from, int to);
  void Clear();

  // One "o" for each item. Loading replaces the items.
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;

 protected:
  using ItemPtr = std::unique_ptr<TzelCollectionItem>;

  const std::vector<ItemPtr>& Items() const { return FItems; }
  TzelCollectionItem& ItemAt(int index) const;
  TzelCollectionItem& AddItem();

  virtual ItemPtr CreateItem() = 0;
  // Hooks, run while the item is in the list. The destructor runs none.
  virtual void ItemAdded(TzelCollectionItem&) {}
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
  // For walks during which nothing comes or goes: for (TStep& step : steps.All())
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
