// Reads and writes the published properties of one object as the user sees them: as text, with the
// locale's decimal separator. It does not own the object, and neither reading nor writing throws.
#pragma once

#include "drawing/controls/inspector/access/category_list.h"
#include "drawing/controls/inspector/access/prop_info_list.h"

namespace orv {

using TBeforeEvalPropertyEvent =
    std::function<void(const TPublishedProperty& property, bool& showProperty)>;

class ORVDRAWENGR_EXPORT TMObjectInspector {
 public:
  TPublisher* Component() const { return FComponent; }
  // Lists its properties anew. Null leaves the lists empty.
  void SetComponent(TPublisher* value);
  QString ComponentType() const;

  // All that pass the filter, and by category those that the two events let through as well.
  const TPropInfoList& Properties() const { return FProperties; }
  const TCategoryList& Categories() const { return FCategories; }
  const TPublishedProperty* GetProperty(QStringView name) const { return FProperties.Find(name); }
  QString GetPropertyType(QStringView name) const;

  // Empty for a value that cannot be read.
  QString GetPropertyValue(QStringView name) const;
  // False only for an unknown name. An integer that is no number becomes 0; any other text that is
  // no value of the property changes nothing.
  bool SetPropertyValue(QStringView name, const QString& text);

  // The values themselves: 0 or null when they cannot be read.
  int GetIntegerProperty(const TPublishedProperty& p) const { return Read(p).toInt(); }
  int64_t GetInt64Property(const TPublishedProperty& p) const { return Read(p).toLongLong(); }
  double GetFloatProperty(const TPublishedProperty& p) const { return Read(p).toDouble(); }
  TPublisher* GetClassProperty(const TPublishedProperty& p) const;

  TTypeKinds Filter = kAllTypeKinds;
  TBeforeEvalPropertyEvent OnBeforeEvalProperty;
  TAddCategoryEvent OnBeforeAddCategory;
  // A setter has refused its value.
  std::function<void(const std::exception& error)> OnException;

 private:
  QVariant Read(const TPublishedProperty& property) const;

  TPublisher* FComponent = nullptr;
  TPropInfoList FProperties;
  TCategoryList FCategories;
};

}  // namespace orv
