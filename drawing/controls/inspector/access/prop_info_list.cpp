#include "drawing/controls/inspector/access/prop_info_list.h"

#include <algorithm>

namespace orv {

TPropInfoList::TPropInfoList(const TPublisher& object, TTypeKinds filter)
    : FList(object.Published().All()) {
  std::erase_if(FList, [&](const auto* property) { return !filter.Contains(property->Kind); });
}

const TPublishedProperty* TPropInfoList::Find(QStringView name) const {
  const auto found = std::ranges::find_if(FList, [&](const auto* property) {
    return name.compare(QLatin1String(property->Name), Qt::CaseInsensitive) == 0;
  });
  return found == FList.end() ? nullptr : *found;
}

bool TPropInfoList::Contains(const TPublishedProperty& property) const {
  const TPublishedProperty* const own = Find(QString::fromLatin1(property.Name));
  return own && IsOfType(*own, property.TypeName);
}

void TPropInfoList::Delete(int index) {
  if (index >= 0 && index < Count()) FList.erase(FList.begin() + index);
}

void TPropInfoList::Intersect(const TPropInfoList& other) {
  std::erase_if(FList, [&](const auto* property) { return !other.Contains(*property); });
}

}  // namespace orv
