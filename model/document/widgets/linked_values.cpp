#include "model/document/widgets/linked_values.h"

#include "common/text/integer_text.h"
#include "model/base/stored_fields.h"
#include "model/document/links/linked_widget.h"
#include "model/document/parts/recorded.h"
#include "model/document/roots/common_properties.h"
#include "model/document/values/value_text.h"

namespace orv {

void TWidgetSetting::OnLinkedSourceDataChange() {
  if (IzelLinkedWidget* const widget = AsWidget(GetShape())) widget->Update();
}

void TWidgetSetting::DoChanged() {
  // The change is forced, because the clients of a hidden widget must be notified, too.
  if (GetShape()) GetShape()->Changed(true);
}

void TzelDateTimeOffset::SetEnabled(bool value) {
  SetReported(*this, FEnabled, value);
}

void TzelDateTimeOffset::SetOffset(int value) {
  SetReported(*this, FOffset, value);
}

int TzelDateTimeOffset::GetOffsetValue() const {
  return TzelUtils::ParseInt32(GetSourceText().trimmed()).value_or(0);
}

QString TzelDateTimeOffset::GetFaultyOffset() const {
  const QString text = GetSourceText().trimmed();
  return FEnabled && !TzelUtils::ParseInt32(text) ? text : QString();
}

void TzelDateTimeOffset::Assign(const TzelDateTimeOffset& source) {
  FEnabled = source.FEnabled;
  FOffset = source.FOffset;
  AssignLink(source);
}

void TzelDateTimeOffset::LoadFromXML(pugi::xml_node node) {
  TzelPersistent::LoadFromXML(node);
  FEnabled = xml::ReadBool(node, "Enabled", false);
  FOffset = xml::ReadInteger(node, "Offs", 0);
  LoadLink(node.child("DataLink"));
}

void TzelDateTimeOffset::SaveToXML(pugi::xml_node node) const {
  TzelPersistent::SaveToXML(node);
  const xml::TWriter field{node};
  field.Optional("Enabled", FEnabled);
  field.Optional("Offs", FOffset);
  if (FDataLink) FDataLink->SaveToXML(node.append_child("DataLink"));
}

const TPropertyTable& TzelDateTimeOffset::Published() const {
  using T = TzelDateTimeOffset;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Enabled, &T::SetEnabled>("Enabled", "Boolean", "", kBooleanNames),
      Publish<&T::Offset, &T::SetOffset>("Offset", "Integer"),
      Publish<&T::GetDataBehavior, &T::SetDataBehavior, T>("DataBehavior", "TzelDataBehavior", "",
                                                           kDataBehaviorNames)};
  static constexpr TPropertyTable kTable{"TzelDateTimeOffset", kProperties};
  return kTable;
}

void TzelVariantLink::SetDefaultValue(const QVariant& value) {
  SetReported(*this, FDefaultValue, value);
}

void TzelVariantLink::Assign(const TzelVariantLink& source) {
  FDefaultValue = source.FDefaultValue;
  AssignLink(source);
}

void TzelVariantLink::LoadFromXML(pugi::xml_node node) {
  TzelPersistent::LoadFromXML(node);
  FDefaultValue = xml::ReadText(node, "DefVal", ValueText(FDefaultValue));
  LoadLink(node.child("DataLink"));
}

void TzelVariantLink::SaveToXML(pugi::xml_node node) const {
  TzelPersistent::SaveToXML(node);
  xml::Write(node, "DefVal", ValueText(FDefaultValue));
  if (FDataLink) xml::TWriter{node}.Part("DataLink", FDataLink->ClassName(), *FDataLink);
}

}  // namespace orv
