#include "model/document/datasources/parameters.h"

#include "model/base/stored_fields.h"
#include "model/document/links/widget_list.h"
#include "model/document/parts/document.h"
#include "model/document/values/value_text.h"

namespace orv {

using enum TzelDBParameterType;

namespace {

// The numbers under which files store the types that are neither texts nor numbers.
constexpr std::pair<int, QMetaType::Type> kFieldTypes[] = {{5, QMetaType::Bool},
                                                           {9, QMetaType::QDate},
                                                           {10, QMetaType::QTime},
                                                           {11, QMetaType::QDateTime},
                                                           {36, QMetaType::QDateTime}};

}  // namespace

TzelDBParameter::TzelDBParameter(TzelCustomCollection& collection)
    : TzelCollectionItem(collection), TLinkedSetting(static_cast<TzelPersistent&>(*this)) {}

void TzelDBParameter::SetComparedType(QMetaType type) {
  const auto known =
      std::ranges::find(kFieldTypes, type.id(), &std::pair<int, QMetaType::Type>::second);
  FieldType = known != std::end(kFieldTypes) ? known->first : 0;
  const bool isNumeric = type.id() == QMetaType::Bool || IsNumberType(type);
  ParamType = isNumeric ? zeldbpNumeric : zeldbpString;
}

void TzelDBParameter::OnLinkedSourceDataChange() {
  // Widgets report every change of their settings too, and a new query loses the current record.
  if (std::exchange(FQueriedText, GetSourceText()) == GetSourceText()) return;
  const auto& list = static_cast<TzelDBParameters&>(Collection());
  if (list.OnValueChange) list.OnValueChange();
}

void TzelDBParameter::CheckForDependencies() {
  if (FDataLink) return FDataLink->CheckForDependencies();
  if (!Document()) return;
  if (TZWDeShapeBase* const widget = Document()->WidgetList().FindWidgetByName(Name))
    GetDataLink()->SetVariable(widget);
}

QVariant TzelDBParameter::Bound(const QString& text) const {
  const auto known =
      std::ranges::find(kFieldTypes, FieldType, &std::pair<int, QMetaType::Type>::first);
  const QMetaType type(known != std::end(kFieldTypes) ? known->second
                       : ParamType == zeldbpNumeric   ? QMetaType::Double
                                                      : QMetaType::QString);
  // A null string would be bound as NULL.
  return ValueOf(text.isNull() ? QStringLiteral("") : text, type,
                 Document() ? Document()->LocaleFormatSettings() : UserFormat());
}

void TzelDBParameter::Assign(const TzelDBParameter& source) {
  AssignSettings(source);
  AssignLink(source);
}

void TzelDBParameter::AssignSettings(const TzelDBParameter& source) {
  Name = source.Name;
  ParamType = source.ParamType;
  DefaultValue = source.DefaultValue;
  FieldType = source.FieldType;
}

void TzelDBParameter::LoadFromXML(pugi::xml_node node) {
  TzelCollectionItem::LoadFromXML(node);
  const xml::TReader field{node};
  field("Name", Name);
  field("ParamType", ParamType, zeldbpNumeric);
  DefaultValue = xml::ReadText(node, "Value");
  field("FieldType", FieldType);
  LoadLink(node.child("DataLink"));
}

void TzelDBParameter::SaveToXML(pugi::xml_node node) const {
  TzelCollectionItem::SaveToXML(node);
  xml::Write(node, "Name", Name);
  xml::Write(node, "ParamType", ParamType);
  xml::Write(node, "Value", ValueText(DefaultValue));
  xml::Write(node, "FieldType", FieldType);
  if (FDataLink) FDataLink->SaveToXML(node.append_child("DataLink"));
}

const TPropertyTable& TzelDBParameter::Published() const {
  static constexpr TPropertyTable kTable{"TzelDBParameter", {}};
  return kTable;
}

TzelDBParameter* TzelDBParameters::ParamByName(const QString& name) const {
  for (TzelDBParameter& parameter : All()) {
    if (parameter.Name.compare(name, Qt::CaseInsensitive) == 0) return &parameter;
  }
  return nullptr;
}

void TzelDBParameters::CheckForDependencies() {
  for (TzelDBParameter& parameter : All()) parameter.CheckForDependencies();
}

void TzelDBParameters::Assign(const TzelDBParameters& source) {
  if (&source == this) return;
  const TPartUpdate update(*this);
  Clear();
  for (const TzelDBParameter& parameter : source.All()) Add().AssignSettings(parameter);
}

void TzelDBParameters::Assign(const std::vector<TSqlParameter>& source) {
  const TPartUpdate update(*this);
  Clear();
  for (const auto& [name, value] : source) {
    TzelDBParameter& parameter = Add();
    parameter.Name = name;
    parameter.DefaultValue = value;
    parameter.SetComparedType(value.metaType());
  }
}

}  // namespace orv
