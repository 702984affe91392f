#include "model/document/groups/group.h"

#include "base/scope_guard.h"
#include "drawing/xml/xml_values.h"
#include "model/document/parts/recorded.h"
#include "model/document/roots/members.h"

namespace orv {

const TZWDeShapeClass TzelGroup::kClass{"TzelGroup",
                                        [] { return ShapePtr(MakeShape<TzelGroup>()); }};

void TzelGroup::SetInvisible(bool value) {
  SetRecorded(*this, FInvisible, value, "Invisible", [&] { SetMembersInvisible(*this, value); });
}

void TzelGroup::SaveInvisible(pugi::xml_node node) const {
  SaveInvisibility(*this, node);
}

void TzelGroup::RestoreInvisible(pugi::xml_node node) {
  RestoreInvisibility(*this, node);
}

void TzelGroup::CheckForDependencies() {
  CheckMembersForDependencies(*this);
}

void TzelGroup::SetRotation(float value) {
  FFormerRotation = Rotation();
  const base::ScopeGuard done([this] { FFormerRotation.reset(); });
  TZWDeGroup::SetRotation(value);
}

void TzelGroup::LoadBoundsFromXML(pugi::xml_node node) {
  StoreRotation(xml::ReadReal(node, "Rotation", Rotation()));
}

void TzelGroup::SaveBoundsToXML(pugi::xml_node node) const {
  TZWDeGroup::SaveBoundsToXML(node);
  xml::Write(node, "Rotation", FFormerRotation.value_or(Rotation()));
}

void TzelGroup::LoadFromXML(pugi::xml_node node, bool keepID) {
  TZWDeGroup::LoadFromXML(node, keepID);
  FInvisible = xml::ReadBool(node, "Invisible", FInvisible);
}

void TzelGroup::SaveToXML(pugi::xml_node node) const {
  TZWDeGroup::SaveToXML(node);
  xml::Write(node, "Invisible", FInvisible);
}

const TPublishedProperty* TzelGroup::FindUndoProperty(QStringView name) const {
  static constexpr TPublishedProperty kUndo[] = {
      UndoableState<"Invisible", &TzelGroup::SaveInvisible, &TzelGroup::RestoreInvisible>()};
  return FindUndo(kUndo, name, TZWDeGroup::FindUndoProperty(name));
}

const TPropertyTable& TzelGroup::Published() const {
  static const TPropertyTable kTable{"TzelGroup", {}, &TZWDeGroup::Published()};
  return kTable;
}

}  // namespace orv
