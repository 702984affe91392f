// Stands in for a host with all plug-ins that the properties dialog uses. A single wizard
// represents them all, and the test determines what it does.
#pragma once

#include "drawing/pictures/color_management.h"
#include "packages/framework/interfaces/model_services.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/interfaces/services.h"
#include "packages/framework/interfaces/wizard_interfaces.h"

namespace orv::testing {

class TSampleHost : public QObject,
                    public IZelDataSourceWizardServices,
                    public IZelCompoundPromptsServices,
                    public IZelImageGalleryServices,
                    public IZelKeyWordWizardServices,
                    public IZelSymbologyWizardServices,
                    public IzelColorManagementServices,
                    public IZelImageGalleryPlugin {
  Q_OBJECT
  Q_INTERFACES(orv::IzelColorManagementServices orv::IZelDataSourceWizardServices
                   orv::IZelCompoundPromptsServices orv::IZelImageGalleryServices
                       orv::IZelKeyWordWizardServices orv::IZelSymbologyWizardServices
                           orv::IZelImageGalleryPlugin orv::IZelWizardPlugin)

 public:
  TSampleHost() { ApplicationServices = this; }
  ~TSampleHost() override { ApplicationServices = nullptr; }

  QObject* Plugin = this;
  std::function<void(TWizardParam)> Wizard = [](TWizardParam) {};
  QString PictureFilename;

  TModalResult StartWizard(TWizardParam param) override {
    Wizard(param);
    return TModalResult::mrOk;
  }
  void ShowColorManagementForm(TzelColorManagementProperties& properties,
                               QStringList& splitColors) override {
    properties.SetSplitColor(clLime);
    splitColors += "ColorA=00FF00";
  }
  QString GetPictureFilename() const override { return PictureFilename; }

  QObject* GetDataSourceWizard() const override { return Plugin; }
  QObject* GetCompoundPrompts() const override { return Plugin; }
  QObject* GetImageGalleryPlugin() const override { return Plugin; }
  QObject* GetKeyWordWizard() const override { return Plugin; }
  QObject* FindSymbologyWizard(const QString&) const override { return Plugin; }

 private:
  void RegisterDataSourceWizard(QObject&, const QString&) override {}
  void UnRegisterDataSourceWizard(QObject&) override {}
  QString GetDataSourceWizardDescription() const override { return {}; }
  void RegisterCompoundPrompts(QObject&, const QString&) override {}
  void UnRegisterCompoundPrompts(QObject&) override {}
  QString CompoundPromptsDescription() const override { return {}; }
  void RegisterImageGallery(QObject&, const QString&) override {}
  void UnRegisterImageGallery(QObject&) override {}
  QString GetImageGalleryPluginDescription() const override { return {}; }
  void RegisterKeyWordWizard(QObject&, const QString&) override {}
  void UnRegisterKeyWordWizard(QObject&) override {}
  QString GetKeyWordWizardDescription() const override { return {}; }
  bool IsKeyword(const QString&, bool, TzelKeyWordLanguages) override { return false; }
  void GetKeywordGlobalFormat(TzelTextFormatting&) override {}
  void RegisterSymbologyWizard(QObject&, const QStringList&, const QString&) override {}
  void UnRegisterSymbologyWizard(QObject&) override {}
  void RegisterBarCode(TzelBarcodeCategory, const TZWDeShapeClass&, const QString&, TzelBarcodeType,
                       const QString&) override {}
  QString GetSymbologyWizardDescription(const QString&) const override { return {}; }
};

}  // namespace orv::testing
