#include "host/services/model_services.h"

#include "model/objects/barcodes/types/barcode_registry.h"

namespace orv {

bool TModelServices::RegisterVariable(QObject& plugin, TRegisterVariableRec variable) {
  variable.Plugin = &plugin;
  return variable.VariableItemClass && TzelRegisterVariables::Register(variable);
}

void TModelServices::UnregisterVariable(QObject&, const QString& name) {
  TzelRegisterVariables::UnRegister(name);
}

void TModelServices::UnregisterAllVariables(QObject& plugin) {
  TzelRegisterVariables::UnregisterAll(&plugin);
}

void TModelServices::VariablesSort() {
  TzelRegisterVariables::Sort();
}

QObject* TModelServices::GetVariablePlugin() const {
  return static_cast<QObject*>(TzelRegisterVariables::GetPlugin());
}

QString TModelServices::GetVariablePluginDescription(const QObject& plugin) const {
  return TzelRegisterVariables::GetDescription(&plugin);
}

QString TModelServices::GetVariableDescription(const TzelVariableItemClass& kind) const {
  return TzelRegisterVariables::FindVariableDescription(kind);
}

bool TModelServices::RegisterOperation(QObject& plugin, TRegisterOperationRec operation) {
  operation.Plugin = &plugin;
  operation.UseOnlyOnce = false;
  return operation.OperationClass && TzelRegisterOperation::Register(operation);
}

void TModelServices::UnregisterAllOperation(QObject& plugin) {
  TzelRegisterOperation::UnregisterAll(&plugin);
}

QObject* TModelServices::GetOperationPlugin() const {
  return static_cast<QObject*>(TzelRegisterOperation::GetPlugin());
}

QString TModelServices::GetOperationPluginDescription(const QObject& plugin) const {
  return TzelRegisterOperation::GetDescription(&plugin);
}

QString TModelServices::GetOperationDescription(const TzelOperationClass& kind) const {
  return TzelRegisterOperation::FindOperationDescription(kind);
}

void TModelServices::RegisterSymbologyWizard(QObject& plugin, const QStringList& associatedBC,
                                             const QString& description) {
  FSymbologyWizards.Register(plugin, {associatedBC, description});
}

void TModelServices::UnRegisterSymbologyWizard(QObject& plugin) {
  FSymbologyWizards.UnRegister(plugin);
}

void TModelServices::RegisterBarCode(TzelBarcodeCategory category,
                                     const TZWDeShapeClass& shapeClass, const QString& displayName,
                                     TzelBarcodeType type, const QString& helpText) {
  TzelRegisterBarcode::RegisterBarcode(category, &shapeClass, displayName, type, helpText);
}

auto TModelServices::WizardOf(const QString& barcodeName) const
    -> TzelRegisterSymbologyWizard::TEntry {
  return FSymbologyWizards.Find([&](const auto& wizard) {
    return wizard.Value.Barcodes.contains(barcodeName, Qt::CaseInsensitive);
  });
}

QObject* TModelServices::FindSymbologyWizard(const QString& barcodeName) const {
  return WizardOf(barcodeName).Object;
}

QString TModelServices::GetSymbologyWizardDescription(const QString& barcodeName) const {
  return WizardOf(barcodeName).Value.Description;
}

}  // namespace orv
