// Reads and writes the published properties of an object as the text that the user sees, with the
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
  // Sets the object and lists its properties. Null clears the lists.
  void SetComponent(TPublisher* value);
  QString ComponentType() const;

  // Properties() has all properties that pass Filter. Categories() has only those that
  // OnBeforeEvalProperty and OnBeforeAddCategory accept too.
  const TPropInfoList& Properties() const { return FProperties; }
  const TCategoryList& Categories() const { return FCategories; }
  const TPublishedProperty* GetProperty(QStringView name) const { return FProperties.Find(name); }
  QString GetPropertyType(QStringView name) const;

  // The value as text, empty when it cannot be read.
  QString GetPropertyValue(QStringView name) const;
  // Returns false only for an unknown name. An invalid text sets an integer to 0 and leaves other
  // properties unchanged.
  bool SetPropertyValue(QStringView name, const QString& text);

  // The unformatted values, 0 or null when they cannot be read.
  int GetIntegerProperty(const TPublishedProperty& p) const { return Read(p).toInt(); }
  int64_t GetInt64Property(const TPublishedProperty& p) const { return Read(p).toLongLong(); }
  double GetFloatProperty(const TPublishedProperty& p) const { return Read(p).toDouble(); }
  TPublisher* GetClassProperty(const TPublishedProperty& p) const;

  TTypeKinds Filter = kAllTypeKinds;
  TBeforeEvalPropertyEvent OnBeforeEvalProperty;
  TAddCategoryEvent OnBeforeAddCategory;
  // Called when a setter throws because it refuses its value.
  std::function<void(const std::exception& error)> OnException;

 private:
  QVariant Read(const TPublishedProperty& property) const;

  TPublisher* FComponent = nullptr;
  TPropInfoList FProperties;
  TCategoryList FCategories;
};

}  // namespace orv
