// The parameters of a datasource's query. Each has the name of a parameter in the SQL text. By
// convention, this is also the name of the object whose text is its value.
#pragma once

#include <optional>

#include "container/datasets/sql_data_set.h"
#include "model/document/links/linked_setting.h"
#include "model/document/parts/collection.h"

namespace orv {

enum class TzelDBParameterType { zeldbpString, zeldbpNumeric };

class ZELOBJECTSDB_EXPORT TzelDBParameter : public TzelCollectionItem, public TLinkedSetting {
 public:
  explicit TzelDBParameter(TzelCustomCollection& collection);

  QString Name;
  // Whether the value is a text or a number. If the type of the field is known, that is used
  // instead.
  TzelDBParameterType ParamType = TzelDBParameterType::zeldbpString;
  // The value while the document is loading, and if there is no object with a value.
  QVariant DefaultValue;
  // The type of the field that the query compares the value with, as the number that labels store.
  // 0 while it is not known.
  int FieldType = 0;
  // Sets ParamType and FieldType for a comparison with a field of this type.
  void SetComparedType(QMetaType type);

  // Runs the query again if the source has a new value.
  void OnLinkedSourceDataChange() override;
  // If the parameter has no link yet, links it to the widget with the same name.
  void CheckForDependencies() override;

  // Converts a text to the value for the query. If the field's type does not allow it, the result
  // is null, which is not equal to the value of any record.
  QVariant Bound(const QString& text) const;

  void Assign(const TzelDBParameter& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  friend class TzelDBParameters;
  void AssignSettings(const TzelDBParameter& source);
  QVariant FixedValue() const override { return DefaultValue; }

  std::optional<QString> FQueriedText;
};

class ZELOBJECTSDB_EXPORT TzelDBParameters : public TzelCollection<TzelDBParameter> {
 public:
  using TzelCollection::TzelCollection;

  // Finds a name in any letter case. Returns null for none.
  TzelDBParameter* ParamByName(const QString& name) const;
  void CheckForDependencies();

  // Copies the parameters without their data links.
  void Assign(const TzelDBParameters& source);
  // Replaces the parameters by those of an SQL text. Parameters with numbers as values become
  // numeric.
  void Assign(const std::vector<TSqlParameter>& source);

  // Called when the source of a parameter has another value.
  std::function<void()> OnValueChange;
};

}  // namespace orv
