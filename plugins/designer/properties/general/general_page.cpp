#include "plugins/designer/properties/general/general_page.h"

#include <QBoxLayout>

#include "model/base/errors.h"
#include "model/document/objects_db.h"
#include "model/document/parts/naming.h"
#include "model/document/roots/common_properties.h"
#include "model/document/roots/object.h"
#include "model/document/roots/package.h"
#include "packages/framework/binder/own_edits.h"
#include "plugins/designer/properties/general/name_edit.h"

namespace orv {
namespace {

using TShape = TZWDeShapeBase;

TFieldControl NameControl(const std::function<void()>& edited) {
  return controls::LineControl(new TNameEdit, edited);
}

bool IsDrawn(const TShape& object) {
  return IsOneOf<TDrawnObject>(object);
}

// Renames the object. If the name is empty, the object keeps its own or gets an automatic one.
void SetName(TShape& object, const QString& name) {
  if (!name.isEmpty()) object.SetName(name);
}

QString QuillanNameOf(const TShape& object) {
  return dynamic_cast<const TExportedObject&>(object).GetQuillanName();
}

void SetQuillanName(TShape& object, const QString& name) {
  auto& exported = dynamic_cast<TExportedObject&>(object);
  if (name.isEmpty()) return;
  IsNewObject(object) ? exported.StoreQuillanName(name) : exported.SetQuillanName(name);
}

QString SummaryOf(const TShape& object) {
  const auto* const package = dynamic_cast<const TzelPackage*>(&object);
  return package ? package->Summary() : dynamic_cast<const TzelObject&>(object).Summary();
}

void SetSummary(TShape& object, const QString& summary) {
  auto* const package = dynamic_cast<TzelPackage*>(&object);
  package ? package->SetSummary(summary) : dynamic_cast<TzelObject&>(object).SetSummary(summary);
}

bool IsPrinted(const TShape& object) {
  return !dynamic_cast<const TExportedObject&>(object).GetInvisible();
}

void SetPrinted(TShape& object, bool value) {
  dynamic_cast<TExportedObject&>(object).SetInvisible(!value);
}

[[noreturn]] void RefuseAsTaken(const char* message, const QString& name) {
  throw EzelUniqueName(QString::asprintf(message, qUtf8Printable(name)));
}

}  // namespace

TGeneralPage::TGeneralPage(QWidget& geometryGroups) {
  auto* const column = new QVBoxLayout(this);
  FNamesForm = &AddFormGroup(*column);
  AddNames();
  auto* const flags = new QHBoxLayout;
  column->addLayout(flags);
  AddFlags(*flags);
  column->addWidget(&geometryGroups);
  column->addStretch();
}

void TGeneralPage::AddNames() {
  FBinder.Add(*FNamesForm,
              {{N_("Object name"),
                NameControl,
                {&TShape::Name, SetName},
                {.Field = &FName, .OnEdit = [this] { NameEdited(); }}},
               {N_("QuillanName"),
                NameControl,
                {QuillanNameOf, SetQuillanName},
                {.Hint = N_("The object's name in the printer's language"),
                 .Field = &FQuillanName,
                 .OnEdit = [this] { FQuillanNameIsSameAsObjectName = false; }}},
               {N_("Summary"),
                controls::Text(),
                {SummaryOf, SetSummary},
                {.Hint = N_("A note about the object. A prompt shows it to the operator.")}}});
}

void TGeneralPage::AddFlags(QBoxLayout& row) {
  const auto add = [&](const char* caption, const char* hint,
                       const TBinder<TShape>::TAccess& access) {
    FBinder.Add(AddFormGroup(row),
                {{caption, controls::Check(), access, {.Hint = hint, .AppliesTo = IsDrawn}}});
  };
  add(N_("Visible"), N_("An invisible object is not printed."), {IsPrinted, SetPrinted});
  add(N_("Locked"), N_("A locked object cannot be moved with the mouse"),
      {&TShape::Locked, &TShape::SetLocked});
  add(N_("Log"), N_("Writes the object's value into the print log"),
      {&TShape::Log, [](TShape& object, bool value) { kLogProperty.Set(object, value); }});
}

void TGeneralPage::Load(TZWDeShapeBase& object) {
  FBinder.Load(object);
  FQuillanNameIsSameAsObjectName = QuillanNameOf(object) == object.Name();
}

void TGeneralPage::NameEdited() {
  if (FQuillanNameIsSameAsObjectName) FQuillanName->Set(FName->Value<QString>());
  // Renaming an object also changes the name under which it is exported.
  FQuillanName->Touch();
}

bool TGeneralPage::Check(TZWDeShapeBase& object) {
  const TzelObjectsDB& document = Session().Document;
  const bool mayBeEmpty = IsNewObject(object) || !IsDrawn(object);
  // The names of a pack's members only need to be unique within the pack.
  const bool mustBeUnique = IsNewObject(object) || object.GetOwner() == object.GetLayer();
  for (const TFormField* const field : {FName, FQuillanName}) {
    const auto name = field->Value<QString>();
    const QString present = field == FName ? object.Name() : QuillanNameOf(object);
    if (name == present || (name.isEmpty() && mayBeEmpty)) continue;
    CheckForNameValidity(name);
    if (!mustBeUnique) continue;
    if (field == FName && !document.IsNameUnique(name, &object))
      RefuseAsTaken(gettext("Name '%s' is not unique"), name);
    if (!document.IsQuillanNameUnique(name, &object))
      RefuseAsTaken(gettext("Quillan name '%s' is not unique"), name);
  }
  return true;
}

}  // namespace orv
