#include "model/document/links/linked_setting.h"

#include "model/document/values/value_text.h"

namespace orv {

TzelDatalink* TLinkedSetting::GetDataLink() {
  if (!FDataLink) FDataLink.emplace(&FPart, *this);
  return &*FDataLink;
}

TzelDataBehavior TLinkedSetting::GetDataBehavior() const {
  return FDataLink ? FDataLink->GetDataBehavior() : TzelDataBehavior::zeldbNone;
}

void TLinkedSetting::SetDataBehavior(TzelDataBehavior value) {
  if (!FDataLink || value != TzelDataBehavior::zeldbNone) return;
  FDataLink->ClearLink();
  FPart.Changed();
}

QString TLinkedSetting::GetSourceText() const {
  return IsLinked() ? FDataLink->GetText() : ValueText(FixedValue());
}

QVariant TLinkedSetting::GetSourceValue() const {
  return IsLinked() ? FDataLink->GetValue() : FixedValue();
}

void TLinkedSetting::CheckForDependencies() {
  if (FDataLink) FDataLink->CheckForDependencies();
}

void TLinkedSetting::AssignLink(const TLinkedSetting& source) {
  if (source.IsLinked())
    GetDataLink()->Assign(*source.FDataLink);
  else
    FDataLink.reset();
}

void TLinkedSetting::LoadLink(pugi::xml_node element) {
  if (element)
    GetDataLink()->LoadFromXML(element);
  else
    FDataLink.reset();
}

}  // namespace orv
