// The published properties of one class, sorted by name.
#pragma once

#include "drawing/properties/published_property.h"

namespace orv {

using TTypeKinds = TSet<TTypeKind>;
inline constexpr TTypeKinds kAllTypeKinds{TTypeKind::tkInteger,     TTypeKind::tkFloat,
                                          TTypeKind::tkEnumeration, TTypeKind::tkSet,
                                          TTypeKind::tkString,      TTypeKind::tkClass};

inline bool IsOfType(const TPublishedProperty& property, const char* typeName) {
  return qstricmp(property.TypeName, typeName) == 0;
}

inline bool IsNamed(const TPublishedProperty& property, const char* name) {
  return qstricmp(property.Name, name) == 0;
}

class ORVDRAWENGR_EXPORT TPropInfoList {
 public:
  TPropInfoList() = default;
  TPropInfoList(const TPublisher& object, TTypeKinds filter);

  int Count() const { return static_cast<int>(FList.size()); }
  const TPublishedProperty& Get(int index) const { return *FList.at(static_cast<size_t>(index)); }
  // Finds a property by its name in any letter case. Null for none.
  const TPublishedProperty* Find(QStringView name) const;
  // Whether the list has a property with the same name and type.
  bool Contains(const TPublishedProperty& property) const;
  void Delete(int index);
  // Removes the properties that the other list does not contain.
  void Intersect(const TPropInfoList& other);

 private:
  std::vector<const TPublishedProperty*> FList;
};

}  // namespace orv
