// The first layer of the services object: which plug-in has which role.
#pragma once

#include "host/services/plugin_registry.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/plugins/standard_services.h"

namespace orv {

class TRoleServices : public TzelPfStandardApplicationServices,
                      public IZelDesignerServices,
                      public IZelDataSourceWizardServices,
                      public IZelImageGalleryServices,
                      public IZelStandaloneQuillanServices,
                      public IZelRuvoServices,
                      public IZelKeyWordWizardServices,
                      public IZelCompoundPromptsServices,
                      public IZelPrinterPrintedPictureServices,
                      public IZelActiveXServices {
  Q_OBJECT
  Q_INTERFACES(
      orv::IZelDesignerServices orv::IZelDataSourceWizardServices orv::IZelImageGalleryServices
          orv::IZelStandaloneQuillanServices orv::IZelRuvoServices orv::IZelKeyWordWizardServices
              orv::IZelCompoundPromptsServices orv::IZelPrinterPrintedPictureServices
                  orv::IZelActiveXServices)

 public:
  using TzelPfStandardApplicationServices::TzelPfStandardApplicationServices;

  void RegisterDesigner(QObject& plugin, const QString& description) override {
    FDesigner.Register(plugin, description);
  }
  void UnregisterDesigner(QObject& plugin) override { FDesigner.UnRegister(plugin); }
  QObject* GetDesigner() const override { return FDesigner.First().Object; }
  QString GetDesignerDescription() const override { return FDesigner.First().Value; }

  void RegisterDataSourceWizard(QObject& plugin, const QString& description) override {
    FDataSourceWizard.Register(plugin, description);
  }
  void UnRegisterDataSourceWizard(QObject& plugin) override {
    FDataSourceWizard.UnRegister(plugin);
  }
  QObject* GetDataSourceWizard() const override { return FDataSourceWizard.First().Object; }
  QString GetDataSourceWizardDescription() const override {
    return FDataSourceWizard.First().Value;
  }

  void RegisterImageGallery(QObject& plugin, const QString& description) override {
    FImageGallery.Register(plugin, description);
  }
  void UnRegisterImageGallery(QObject& plugin) override { FImageGallery.UnRegister(plugin); }
  QObject* GetImageGalleryPlugin() const override { return FImageGallery.First().Object; }
  QString GetImageGalleryPluginDescription() const override { return FImageGallery.First().Value; }

  void RegisterStandalonePlugin(QObject& plugin, const QString& description) override {
    FStandAlone.Register(plugin, description);
  }
  void UnRegisterStandalonePlugin(QObject& plugin) override { FStandAlone.UnRegister(plugin); }
  QObject* GetStandalonePlugin() const override { return FStandAlone.First().Object; }
  QString GetStandalonePluginDescription() const override { return FStandAlone.First().Value; }

  void RegisterRuvoPlugin(QObject& plugin, const QString& description) override {
    FRuvo.Register(plugin, description);
  }
  void UnRegisterRuvoPlugin(QObject& plugin) override { FRuvo.UnRegister(plugin); }
  QObject* GetRuvoPlugin() const override { return FRuvo.First().Object; }
  QString GetRuvoPluginDescription() const override { return FRuvo.First().Value; }
  bool RuvoPluginExists() const override { return StandalonePluginExists(); }

  void RegisterKeyWordWizard(QObject& plugin, const QString& description) override {
    FKeyWordWizard.Register(plugin, description);
  }
  void UnRegisterKeyWordWizard(QObject& plugin) override { FKeyWordWizard.UnRegister(plugin); }
  QObject* GetKeyWordWizard() const override { return FKeyWordWizard.First().Object; }
  QString GetKeyWordWizardDescription() const override { return FKeyWordWizard.First().Value; }
  bool IsKeyword(const QString& word, bool useGlobalFormat,
                 TzelKeyWordLanguages languages) override;
  void GetKeywordGlobalFormat(TzelTextFormatting& formatting) override;

  void RegisterCompoundPrompts(QObject& plugin, const QString& description) override;
  void UnRegisterCompoundPrompts(QObject& plugin) override;
  QObject* GetCompoundPrompts() const override;
  QString CompoundPromptsDescription() const override;

  void RegisterPrintedPicturePlugin(QObject& plugin, const QString& description,
                                    const QString& pictureName) override {
    FPrintedPictures.Register(plugin, {description, pictureName});
  }
  QObject* GetPrintedPicturePlugin() const override { return FPrintedPictures.First().Object; }
  QString GetPrintedPicturePluginDescription() const override {
    return FPrintedPictures.First().Value.Description;
  }
  QString GetPrintedPictureName() const override {
    return FPrintedPictures.First().Value.PictureName;
  }

  void RegisterAutoObject(QObject& plugin, const QUuid&, const QString& description) override {
    FActiveX.Register(plugin, description);
  }
  void UnRegisterAutoObject(QObject& plugin) override { FActiveX.UnRegister(plugin); }
  QObject* GetAutoObjectPlugin() const override { return FActiveX.First().Object; }
  QString GetActiveXPluginDescription() const override { return FActiveX.First().Value; }

 private:
  struct TPrintedPicture {
    QString Description;
    QString PictureName;
  };

  TPluginRegistry<> FDesigner;
  TPluginRegistry<> FDataSourceWizard;
  TPluginRegistry<> FImageGallery;
  TPluginRegistry<> FStandAlone;
  TPluginRegistry<> FRuvo;
  TPluginRegistry<> FKeyWordWizard;
  TPluginRegistry<> FActiveX;
  TPluginRegistry<QObject, TPrintedPicture> FPrintedPictures;
};

}  // namespace orv
