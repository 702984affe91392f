#include "model/document/roots/exported_object.h"

#include "drawing/containers/layer.h"
#include "drawing/shapes/hint_line.h"
#include "drawing/xml/xml_values.h"
#include "model/base/errors.h"
#include "model/document/parts/document.h"
#include "model/document/parts/naming.h"

namespace orv {

IzelDocument* TExportedObject::NamingDocument() const {
  TZWDeContainer* const owner = FShape.GetOwner();
  return owner && owner->AsLayer() ? owner->ObjectsDB : nullptr;
}

void TExportedObject::Rename(const QString& value) {
  if (value == FShape.Name()) return;
  const IzelDocument* const document = NamingDocument();
  if (document && !document->IsLoading()) {
    CheckForNameValidity(value);
    if (!document->IsNameUnique(value, &FShape)) {
      throw EzelUniqueName(
          QString::asprintf(gettext("Name '%s' is not unique"), qUtf8Printable(value)));
    }
  }
  RecordChange(FShape, "Name", [&] {
    FShape.TZWDeShapeBase::SetName(value);
    SetQuillanName(value);
  });
}

void TExportedObject::CheckQuillanNameUnique(const QString& value) const {
  const IzelDocument* const document = NamingDocument();
  if (!document || document->IsQuillanNameUnique(value, &FShape)) return;
  throw EzelUniqueName(
      QString::asprintf(gettext("Quillan name '%s' is not unique"), qUtf8Printable(value)));
}

void TExportedObject::ChangeQuillanName(const QString& value) {
  SetRecorded(FShape, FQuillanName, value, "Quillanname");
}

void TExportedObject::StoreQuillanName(const QString& value) {
  if (std::exchange(FQuillanName, value) != value) FShape.Changed();
}

void TExportedObject::SaveNames(pugi::xml_node node) const {
  xml::Write(node, "Name", FShape.Name());
  xml::Write(node, "Quillanname", FQuillanName);
}

void TExportedObject::RestoreNames(pugi::xml_node node) {
  FShape.TZWDeShapeBase::SetName(xml::ReadText(node, "Name"));
  FQuillanName = xml::ReadText(node, "Quillanname");
}

std::span<const TPublishedProperty> TExportedObject::NameUndoProperties() {
  using T = TExportedObject;
  static constexpr TPublishedProperty kUndo[] = {
      UndoableState<"Name", &T::SaveNames, &T::RestoreNames>(),
      UndoableState<"Quillanname", &T::SaveNames, &T::RestoreNames>()};
  return kUndo;
}

void TExportedObject::LoadExported(pugi::xml_node node) {
  FInvisible = xml::ReadBool(node, "Invisible", FInvisible);
  const QString stored = xml::ReadText(node, "Quillanname");
  StoreQuillanName(stored.isEmpty() ? FShape.Name() : stored);
}

void TExportedObject::SaveExported(pugi::xml_node node) const {
  xml::Write(node, "Invisible", FInvisible);
  if (FQuillanName != FShape.Name()) xml::Write(node, "Quillanname", FQuillanName);
}

void TExportedObject::AddHintLine(TzelHintInfo& hint, const char* label, const QString& value) {
  hint.Notes += HintLine(label, ": ", value) + QStringLiteral("<BR>");
}

}  // namespace orv
