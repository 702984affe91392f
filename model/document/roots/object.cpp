#include "model/document/roots/object.h"

#include "common/text/translate.h"
#include "drawing/shapes/hint_line.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/xml/xml_values.h"

namespace orv {

void TzelObject::LoadFromXML(pugi::xml_node node, bool keepID) {
  TZWDeShape::LoadFromXML(node, keepID);
  FSummary = xml::ReadText(node, "Summary", FSummary);
}

void TzelObject::SaveToXML(pugi::xml_node node) const {
  TZWDeShape::SaveToXML(node);
  if (!FSummary.isEmpty()) xml::Write(node, "Summary", FSummary);
}

const TPublishedProperty* TzelObject::FindUndoProperty(QStringView name) const {
  static constexpr TPublishedProperty kUndo[] = {
      Undoable<&TzelObject::Summary, &TzelObject::SetSummary>("Summary")};
  return FindUndo(kUndo, name, TZWDeShape::FindUndoProperty(name));
}

const TZWDeShapeClass TzelVariableObject::kClass{
    "TzelVariableObject", [] { return ShapePtr(MakeShape<TzelVariableObject>()); }};

TzelVariableObject::TzelVariableObject()
    : TExportedObject(static_cast<TZWDeShapeBase&>(*this), true) {
  Log = true;
}

void TzelVariableObject::SetQuillanName(const QString& value) {
  if (value == GetQuillanName() || !NamingDocument()) return;
  CheckQuillanNameUnique(value);
  ChangeQuillanName(value);
}

void TzelVariableObject::SetInvisible(bool value) {
  SetRecorded(*this, FInvisible, value, "Invisible", [this] { BrushChanged(); });
}

void TzelVariableObject::Assign(const TZWDeShapeBase& source) {
  const auto* const object = dynamic_cast<const TzelVariableObject*>(&source);
  if (!object) return;
  SetInvisible(object->FInvisible);
  SetSummary(object->FSummary);
}

void TzelVariableObject::LoadFromXML(pugi::xml_node node, bool keepID) {
  const TShapeUpdate update(*this);
  TzelObject::LoadFromXML(node, keepID);
  LoadExported(node);
}

void TzelVariableObject::SaveToXML(pugi::xml_node node) const {
  TzelObject::SaveToXML(node);
  SaveExported(node);
}

void TzelVariableObject::GetZelOfficeHint(QPoint point, TzelHintInfo& hint) {
  TzelObject::GetZelOfficeHint(point, hint);
  AddHintLine(hint, N_("Quillan name"), GetQuillanName());
  AddHintLine(hint, N_("Invisible"), HintWord(FInvisible));
  AddHintLine(hint, N_("Summary"), FSummary);
}

const TPublishedProperty* TzelVariableObject::FindUndoProperty(QStringView name) const {
  using T = TzelVariableObject;
  static constexpr TPublishedProperty kUndo[] = {
      Undoable<&T::GetInvisible, &T::SetInvisible, T>("Invisible")};
  return FindUndo(kUndo, name,
                  FindUndo(NameUndoProperties(), name, TzelObject::FindUndoProperty(name)));
}

const TPropertyTable& TzelVariableObject::Published() const {
  static constexpr TPropertyTable kTable{"TzelVariableObject", {}};
  return kTable;
}

}  // namespace orv
