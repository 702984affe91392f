#include "model/document/formulas/step.h"

#include <libintl.h>

#include "model/base/stored_fields.h"
#include "model/document/formulas/construction.h"
#include "model/document/parts/recorded.h"

namespace orv {

using TStep = TzelFormulaConstructionItem;

TStep::TzelFormulaConstructionItem(TzelCustomCollection& collection)
    : TzelCollectionItem(collection), FPrevArgPosition(collection.Count() == 0 ? kNoPosition : 0) {}

TzelFormulaConstruction& TStep::Construction() const {
  return static_cast<TzelFormulaConstruction&>(Collection());
}

void TStep::SetOperation(const TzelOperationClass* value) {
  if (value == (FOperation ? &FOperation->Class() : nullptr)) return;
  FOperation = value ? value->Create(*value, this) : nullptr;
  Changed();
}

bool TStep::IsSource(const TZWDeShapeBase& widget) const {
  return std::ranges::any_of(FOperands.All(), [&](const TzelOperandItem& operand) {
    const TZWDeShapeBase* const source = operand.FDataLink.Variable();
    return source && source->ID() == widget.ID();
  });
}

void TStep::SetActive(bool value) {
  SetReported(*this, FActive, value);
}

void TStep::SetPrevArgPosition(int value) {
  if (value == FPrevArgPosition || !FOperation || !FOperation->GetCanHavePreviousArgument()) return;
  FPrevArgPosition = value;
  if (value == kNoPosition && FOperands.Count() > 0) FOperands.GetItem(0).FDataLink.ClearLink();
  Changed();
}

void TStep::SetIndex(int value) {
  const TPartUpdate update(Collection());
  TzelCollectionItem::SetIndex(value);
  Changed();
}

QVariant TStep::GetResultFromPreviousItem() const {
  for (int index = Index() - 1; index >= 0; --index) {
    const TStep& step = Construction().GetItem(index);
    if (step.Active()) return step.GetResult();
  }
  return {};
}

QString TStep::GetParameterName(int index) const {
  return FOperation ? TzelRegisterOperation::FindOperationParamName(FOperation->Class(), index)
                    : QString();
}

TzelParameterKind TStep::GetParameterKind(int index) const {
  return FOperation ? TzelRegisterOperation::FindOperationParamKind(FOperation->Class(), index)
                    : TzelParameterKind::opkStandard;
}

QStringList TStep::GetParameterValues(int index) const {
  return FOperation ? TzelRegisterOperation::FindOperationParamContList(FOperation->Class(), index)
                    : QStringList();
}

void TStep::Compute(bool isFirst, const QVariant& previousResult) {
  FPrevArgPosition = isFirst ? kNoPosition : std::max(FPrevArgPosition, 0);
  if (!FOperation) return;
  QVariantList given;
  for (TzelOperandItem& operand : FOperands.All()) {
    const bool takesPrevious = given.size() == FPrevArgPosition;
    if (takesPrevious) operand.FConstValue = previousResult;
    given.append(takesPrevious ? previousResult : operand.Value());
  }
  QVariantList arguments = given;
  try {
    FOperation->DoOperation(arguments);
  } catch (const std::exception&) {
    // An operation of a plug-in has failed. The step keeps the result that it had reached.
  }
  for (int i = 0; i < std::min(given.size(), arguments.size()); ++i) {
    if (arguments.at(i) != given.at(i)) FOperands.GetItem(i).FConstValue = arguments.at(i);
  }
  if (OnItemValueChange) OnItemValueChange(*this);
}

void TStep::DoChanged() {
  // The designer reads the results within its batch.
  if (Collection().InUpdate()) Construction().Recompute();
  TzelCollectionItem::DoChanged();
}

void TStep::Assign(const TStep& source) {
  const TPartUpdate update(*this);
  FActive = source.FActive;
  FPrevArgPosition = source.FPrevArgPosition;
  FOperands.Assign(source.FOperands);
  SetOperation(source.FOperation ? &source.FOperation->Class() : nullptr);
}

void TStep::LoadFromXML(pugi::xml_node node) {
  TzelCollectionItem::LoadFromXML(node);
  FPrevArgPosition = xml::ReadInteger(node, "ArgPos", FPrevArgPosition);
  // Undo adds an empty element when the step has one now, but had none when it was recorded.
  if (node.child("Active").text()) FActive = xml::ReadBool(node, "Active", FActive);
  FOperands.LoadFromXML(node.child("Operands"));

  const pugi::xml_node operation = node.child("Op");
  const char* const className = operation.attribute("Class").value();
  SetOperation(TzelRegisterOperation::FindOperationByClassName(QString::fromUtf8(className)));
  if (FOperation) {
    FOperation->LoadFromXML(operation);
  } else if (operation && GetShape()) {
    GetShape()->DoLoadError(QString::asprintf(
        gettext("The formula operation '%s' is unknown, and its step was left out"), className));
  }
}

void TStep::SaveToXML(pugi::xml_node node) const {
  TzelCollectionItem::SaveToXML(node);
  const xml::TWriter field{node};
  field.Optional("ArgPos", FPrevArgPosition);
  field.Optional("Active", FActive, true);
  field.Part("Operands", "TzelOperands", FOperands);
  if (FOperation) field.Part("Op", FOperation->Class().Name, *FOperation);
}

const TPropertyTable& TStep::Published() const {
  static constexpr TPropertyTable kTable{"TzelFormulaConstructionItem", {}};
  return kTable;
}

}  // namespace orv
