#include "model/document/variables/variable.h"

#include <libintl.h>

#include "common/text/translate.h"
#include "drawing/shapes/shape_guards.h"
#include "model/base/stored_fields.h"
#include "model/document/parts/document.h"
#include "model/document/variables/variable_registry.h"

namespace orv {

TzelCustomVariable::TzelCustomVariable() {
  StoreShapeStyle(ShapeStyle() + TZWDeShapeStyle::zwssDontShowInLayerManager);
}

void TzelCustomVariable::SetVariableItem(std::unique_ptr<TzelVariableItem> item) {
  FVariableItem = std::move(item);
}

void TzelCustomVariable::SetKind(const TzelVariableItemClass* kind) {
  if (kind != (FVariableItem ? &FVariableItem->Class() : nullptr))
    SetVariableItem(kind ? kind->Create(*kind, this) : nullptr);
}

void TzelCustomVariable::Update() {
  const TNotifyLock lock(*this);
  SetText(FVariableItem ? FVariableItem->GetResult() : QString());
}

void TzelCustomVariable::DoNewClient() {
  if (IzelDocument* const document = DocumentOf(*this))
    document->RemoveFromDeleteWaitingList(*this);
}

void TzelCustomVariable::DoNoClientAnymore() {
  if (IzelDocument* const document = DocumentOf(*this)) document->PushToTheDeleteWaitingList(*this);
}

void TzelCustomVariable::Assign(const TZWDeShapeBase& source) {
  const auto* const variable = dynamic_cast<const TzelCustomVariable*>(&source);
  if (!variable) return;
  const auto take = [&] {
    SetKind(variable->FVariableItem ? &variable->FVariableItem->Class() : nullptr);
    SetText(variable->GetText());
  };
  RecordChange(*this, "Variable", take, TZWDeAction::zwacChangingVariables);
}

void TzelCustomVariable::LoadFromXML(pugi::xml_node node, bool keepID) {
  TzelLinkedWidget::LoadFromXML(node, keepID);
  const pugi::xml_attribute className = node.child("Variable").attribute("Class");
  SetKind(TzelRegisterVariables::FindVariableByClassName(QString::fromUtf8(className.value())));
  if (!className) {
    DoLoadError(Tr("Variable not found"));
  } else if (!FVariableItem) {
    DoLoadError(QString::asprintf(gettext("The variable kind '%s' is unknown, and was left out"),
                                  className.value()));
  }
}

void TzelCustomVariable::SaveToXML(pugi::xml_node node) const {
  TzelLinkedWidget::SaveToXML(node);
  if (FVariableItem) xml::AppendPart(node, "Variable", FVariableItem->Class().Name);
}

const TZWDeShapeClass TzelVariable::kClass{"TzelVariable",
                                           [] { return ShapePtr(MakeShape<TzelVariable>()); }};

const TPropertyTable& TzelVariable::Published() const {
  static const TPropertyTable kTable{kClass.Name, {}, &TzelLinkedWidget::Published()};
  return kTable;
}

std::unique_ptr<TzelCustomVariable, DestroyShape> TzelVariableFactory::CreateVariable(
    const TzelVariableItemClass* kind) {
  const TZWDeShapeClass* const widgetClass =
      kind ? TzelRegisterVariables::GetWidgetVariableClass(*kind) : nullptr;
  ShapePtr shape = widgetClass ? widgetClass->Create() : nullptr;
  if (!dynamic_cast<TzelCustomVariable*>(shape.get())) return nullptr;
  std::unique_ptr<TzelCustomVariable, DestroyShape> variable(
      static_cast<TzelCustomVariable*>(shape.release()));
  variable->SetVariableItem(kind->Create(*kind, variable.get()));
  variable->Update();
  return variable;
}

}  // namespace orv
