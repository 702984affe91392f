#include "drawing/controls/inspector/access/category_list.h"

#include <algorithm>

#include "common/text/translate.h"

namespace orv {
namespace {

int CompareNames(const QString& a, const QString& b) {
  return a.toLower().localeAwareCompare(b.toLower());
}

template <typename T>
const T& At(const std::vector<T>& list, int index) {
  if (index >= 0 && index < std::ssize(list)) return list[static_cast<size_t>(index)];
  throw EzelInspectorException(
      QString::asprintf(gettext("Index %d out of range"), index).toStdString());
}

}  // namespace

int TCategoryList::Add(const QString& category, const TPublishedProperty& property) {
  int index = 0;
  if (!Find(category, index)) {
    bool canAdd = true;
    if (OnAddCategory) OnAddCategory(category, canAdd);
    if (!canAdd) return index;
    FItems.insert(FItems.begin() + index, {category, {}});
  }
  FItems[static_cast<size_t>(index)].Properties.push_back(&property);
  return index;
}

bool TCategoryList::Find(const QString& category, int& index) const {
  const auto place = std::ranges::partition_point(
      FItems, [&](const auto& item) { return CompareNames(item.Name, category) < 0; });
  index = static_cast<int>(place - FItems.begin());
  return place != FItems.end() && CompareNames(place->Name, category) == 0;
}

const TCategoryList::TCategoryListItem& TCategoryList::Item(int index) const {
  return At(FItems, index);
}

int TCategoryList::GetPropInfoItemsCount(int index) const {
  return static_cast<int>(Item(index).Properties.size());
}

const TPublishedProperty& TCategoryList::GetPropInfoItems(int index, int property) const {
  return *At(Item(index).Properties, property);
}

QString TCategoryList::GetPropertyName(int index, int property) const {
  return QString::fromLatin1(GetPropInfoItems(index, property).Name);
}

}  // namespace orv
