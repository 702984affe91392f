// The parameters of a datasource's query. Each is named like a parameter of the SQL text and, by
// convention, like the object of the document whose text it takes.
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
  // Whether the value is bound as a text or as a number, unless the field's type tells more.
  TzelDBParameterType ParamType = TzelDBParameterType::zeldbpString;
  // The value while the document is loading, and where no object gives one.
  QVariant DefaultValue;
  // The type of the field that the query compares the value with, by the number that files store.
  // 0 while it is not known.
  int FieldType = 0;
  // Sets ParamType and FieldType for a comparison with a field of this type.
  void SetComparedType(QMetaType type);

  // Runs the query again if the source has a new value.
  void OnLinkedSourceDataChange() override;
  // Without a link, the parameter starts to follow the widget that has its name.
  void CheckForDependencies() override;

  // Converts a text into the value for the query. A text that is no value of the field's type gives
  // null, which no record equals.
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
  // Takes over the parameters of an SQL text. Those whose values are numbers become numeric.
  void Assign(const std::vector<TSqlParameter>& source);

  // Called when the source of a parameter has another value.
  std::function<void()> OnValueChange;
};

}  // namespace orv
