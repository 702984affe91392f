// Groups published properties by category. The categories are sorted by name, ignoring letter case.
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
  // Adds a property and returns the index of its category. When OnAddCategory refuses a new
  // category, the property is dropped, and the index is where the category would have been.
  int Add(const QString& category, const TPublishedProperty& property);
  bool Find(const QString& category, int& index) const;
  void Clear() { FItems.clear(); }

  int Count() const { return static_cast<int>(FItems.size()); }
  // These throw EzelInspectorException for an invalid index.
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
