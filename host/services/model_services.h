// The second layer of the services object: the additions of plug-ins to the label model.
#pragma once

#include "host/services/role_services.h"
#include "packages/framework/interfaces/model_services.h"

namespace orv {

class TModelServices : public TRoleServices,
                       public IZelVariableServices,
                       public IZelOperationServices,
                       public IZelSymbologyWizardServices {
  Q_OBJECT
  Q_INTERFACES(
      orv::IZelVariableServices orv::IZelOperationServices orv::IZelSymbologyWizardServices)

 public:
  using TRoleServices::TRoleServices;

  bool RegisterVariable(QObject& plugin, TRegisterVariableRec variable) override;
  void UnregisterVariable(QObject& plugin, const QString& name) override;
  void UnregisterAllVariables(QObject& plugin) override;
  void VariablesSort() override;
  QObject* GetVariablePlugin() const override;
  QString GetVariablePluginDescription(const QObject& plugin) const override;
  QString GetVariableDescription(const TzelVariableItemClass& kind) const override;

  bool RegisterOperation(QObject& plugin, TRegisterOperationRec operation) override;
  void UnregisterAllOperation(QObject& plugin) override;
  QObject* GetOperationPlugin() const override;
  QString GetOperationPluginDescription(const QObject& plugin) const override;
  QString GetOperationDescription(const TzelOperationClass& kind) const override;

  void RegisterSymbologyWizard(QObject& plugin, const QStringList& associatedBC,
                               const QString& description) override;
  void UnRegisterSymbologyWizard(QObject& plugin) override;
  void RegisterBarCode(TzelBarcodeCategory category, const TZWDeShapeClass& shapeClass,
                       const QString& displayName, TzelBarcodeType type,
                       const QString& helpText) override;
  QObject* FindSymbologyWizard(const QString& barcodeName) const override;
  QString GetSymbologyWizardDescription(const QString& barcodeName) const override;

 private:
  struct TSymbologyWizard {
    QStringList Barcodes;
    QString Description;
  };
  using TzelRegisterSymbologyWizard = TPluginRegistry<QObject, TSymbologyWizard>;

  TzelRegisterSymbologyWizard::TEntry WizardOf(const QString& barcodeName) const;

  TzelRegisterSymbologyWizard FSymbologyWizards;
};

}  // namespace orv
