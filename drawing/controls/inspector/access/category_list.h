// Published properties in their categories, which are sorted by name in any letter case.
#pragma once

#include <functional>
#include <stdexcept>

#include "drawing/properties/published_property.h"

namespace orv {

class ORVDRAWENGR_EXPORT EzelInspectorException : public std::out_of_range {
 public:
  using std::out_of_range::out_of_range;
};

using TAddCategoryEvent = std::function<void(const QString& category, bool& canAdd)>;

class ORVDRAWENGR_EXPORT TCategoryList {
 public:
  // Gives the place where the category is or would be. The property is dropped when OnAddCategory
  // refuses its category.
  int Add(const QString& category, const TPublishedProperty& property);
  bool Find(const QString& category, int& index) const;
  void Clear() { FItems.clear(); }

  int Count() const { return static_cast<int>(FItems.size()); }
  // These throw EzelInspectorException for an index outside the lists.
  const QString& GetCategories(int index) const { return Item(index).Name; }
  int GetPropInfoItemsCount(int index) const;
  const TPublishedProperty& GetPropInfoItems(int index, int property) const;
  QString GetPropertyName(int index, int property) const;

  TAddCategoryEvent OnAddCategory;

 private:
  struct TCategoryListItem {
    QString Name;
    std::vector<const TPublishedProperty*> Properties;
  };
  const TCategoryListItem& Item(int index) const;

  std::vector<TCategoryListItem> FItems;
};

}  // namespace orv
