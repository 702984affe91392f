// The services through which plug-ins add to the label model: variables, operations of formulas,
// symbologies and their wizards.
#pragma once

#include "model/document/operations/operation_registry.h"
#include "model/document/variables/variable_registry.h"
#include "model/objects/barcodes/types/barcode_types.h"
#include "packages/framework/interfaces/services.h"

namespace orv {

class IZelVariableServices {
 public:
  // Registers a kind of variable. Returns false if it has no item class, or if its name is already
  // in use.
  virtual bool RegisterVariable(QObject& plugin, TRegisterVariableRec variable) = 0;
  virtual void UnregisterVariable(QObject& plugin, const QString& name) = 0;
  virtual void UnregisterAllVariables(QObject& plugin) = 0;
  virtual void VariablesSort() = 0;
  virtual QObject* GetVariablePlugin() const = 0;
  virtual QString GetVariablePluginDescription(const QObject& plugin) const = 0;
  virtual QString GetVariableDescription(const TzelVariableItemClass& kind) const = 0;
  bool VariablePluginExists() const { return GetVariablePlugin() != nullptr; }

 protected:
  ~IZelVariableServices() = default;
};

class IZelOperationServices {
 public:
  // Registers an operation for formulas. Returns false if it has no operation class, or if its name
  // is already in use.
  virtual bool RegisterOperation(QObject& plugin, TRegisterOperationRec operation) = 0;
  virtual void UnregisterAllOperation(QObject& plugin) = 0;
  virtual QObject* GetOperationPlugin() const = 0;
  virtual QString GetOperationPluginDescription(const QObject& plugin) const = 0;
  virtual QString GetOperationDescription(const TzelOperationClass& kind) const = 0;
  bool OperationPluginExists() const { return GetOperationPlugin() != nullptr; }

 protected:
  ~IZelOperationServices() = default;
};

// Barcodes are identified by the names of their types. Letter case does not matter.
class IZelSymbologyWizardServices {
 public:
  virtual void RegisterSymbologyWizard(QObject& plugin, const QStringList& associatedBC,
                                       const QString& description) = 0;
  virtual void UnRegisterSymbologyWizard(QObject& plugin) = 0;
  virtual void RegisterBarCode(TzelBarcodeCategory category, const TZWDeShapeClass& shapeClass,
                               const QString& displayName, TzelBarcodeType type,
                               const QString& helpText) = 0;
  // The wizard for this barcode; null for none.
  virtual QObject* FindSymbologyWizard(const QString& barcodeName) const = 0;
  virtual QString GetSymbologyWizardDescription(const QString& barcodeName) const = 0;

 protected:
  ~IZelSymbologyWizardServices() = default;
};

}  // namespace orv

Q_DECLARE_INTERFACE(orv::IZelVariableServices, "{7C6FC4EB-E2C4-4C64-B17B-40D4C297D4B5}")
Q_DECLARE_INTERFACE(orv::IZelOperationServices, "{250F5205-B960-4F1B-B11A-DA4822052FE5}")
Q_DECLARE_INTERFACE(orv::IZelSymbologyWizardServices, "{57AF1E55-16D4-4FE5-A94F-A17F06E06B6B}")
