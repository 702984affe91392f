// Services that provide the plug-in for a certain role. If there is none, they return null or an
// empty text.
#pragma once

#include "model/document/text/keyword_languages.h"
#include "packages/framework/interfaces/services.h"

class QUuid;

namespace orv {

struct TzelTextFormatting;

class IZelDesignerServices {
 public:
  virtual void RegisterDesigner(QObject& plugin, const QString& description) = 0;
  virtual void UnregisterDesigner(QObject& plugin) = 0;
  virtual QObject* GetDesigner() const = 0;
  virtual QString GetDesignerDescription() const = 0;
  bool DesignerExists() const { return GetDesigner() != nullptr; }

 protected:
  ~IZelDesignerServices() = default;
};

class IZelDataSourceWizardServices {
 public:
  virtual void RegisterDataSourceWizard(QObject& plugin, const QString& description) = 0;
  virtual void UnRegisterDataSourceWizard(QObject& plugin) = 0;
  virtual QObject* GetDataSourceWizard() const = 0;
  virtual QString GetDataSourceWizardDescription() const = 0;
  bool DataSourceWizardExists() const { return GetDataSourceWizard() != nullptr; }

 protected:
  ~IZelDataSourceWizardServices() = default;
};

class IZelCompoundPromptsServices {
 public:
  virtual void RegisterCompoundPrompts(QObject& plugin, const QString& description) = 0;
  virtual void UnRegisterCompoundPrompts(QObject& plugin) = 0;
  virtual QObject* GetCompoundPrompts() const = 0;
  virtual QString CompoundPromptsDescription() const = 0;
  bool CompoundPromptsExists() const { return GetCompoundPrompts() != nullptr; }

 protected:
  ~IZelCompoundPromptsServices() = default;
};

class IZelImageGalleryServices {
 public:
  virtual void RegisterImageGallery(QObject& plugin, const QString& description) = 0;
  virtual void UnRegisterImageGallery(QObject& plugin) = 0;
  virtual QObject* GetImageGalleryPlugin() const = 0;
  virtual QString GetImageGalleryPluginDescription() const = 0;
  bool ImageGalleryPluginExists() const { return GetImageGalleryPlugin() != nullptr; }

 protected:
  ~IZelImageGalleryServices() = default;
};

class IZelStandaloneQuillanServices {
 public:
  virtual void RegisterStandalonePlugin(QObject& plugin, const QString& description) = 0;
  virtual void UnRegisterStandalonePlugin(QObject& plugin) = 0;
  virtual QObject* GetStandalonePlugin() const = 0;
  virtual QString GetStandalonePluginDescription() const = 0;
  bool StandalonePluginExists() const { return GetStandalonePlugin() != nullptr; }

 protected:
  ~IZelStandaloneQuillanServices() = default;
};

class IZelRuvoServices {
 public:
  virtual void RegisterRuvoPlugin(QObject& plugin, const QString& description) = 0;
  virtual void UnRegisterRuvoPlugin(QObject& plugin) = 0;
  virtual QObject* GetRuvoPlugin() const = 0;
  virtual QString GetRuvoPluginDescription() const = 0;
  // Returns whether there is a stand-alone plug-in, which executes Ruvo code.
  virtual bool RuvoPluginExists() const = 0;

 protected:
  ~IZelRuvoServices() = default;
};

class IZelKeyWordWizardServices {
 public:
  virtual void RegisterKeyWordWizard(QObject& plugin, const QString& description) = 0;
  virtual void UnRegisterKeyWordWizard(QObject& plugin) = 0;
  virtual QObject* GetKeyWordWizard() const = 0;
  virtual QString GetKeyWordWizardDescription() const = 0;
  bool KeyWordWizardExists() const { return GetKeyWordWizard() != nullptr; }
  // Returns whether the plug-in considers the word a keyword. The result is false if there is no
  // plug-in.
  virtual bool IsKeyword(const QString& word, bool useGlobalFormat,
                         TzelKeyWordLanguages languages) = 0;
  // Reads the formatting that all keywords share. Without the plug-in, `formatting` stays
  // unchanged.
  virtual void GetKeywordGlobalFormat(TzelTextFormatting& formatting) = 0;

 protected:
  ~IZelKeyWordWizardServices() = default;
};

// Provides the plug-in for a picture that the printer draws itself. The plug-in remains registered
// until it is destroyed.
class IZelPrinterPrintedPictureServices {
 public:
  virtual void RegisterPrintedPicturePlugin(QObject& plugin, const QString& description,
                                            const QString& pictureName) = 0;
  virtual QObject* GetPrintedPicturePlugin() const = 0;
  virtual QString GetPrintedPicturePluginDescription() const = 0;
  virtual QString GetPrintedPictureName() const = 0;
  bool PrintedPicturePluginExists() const { return GetPrintedPicturePlugin() != nullptr; }

 protected:
  ~IZelPrinterPrintedPictureServices() = default;
};

// These plug-ins can only be registered. There is no automation server that creates objects of
// their classes.
class IZelActiveXServices {
 public:
  virtual void RegisterAutoObject(QObject& plugin, const QUuid& classID,
                                  const QString& description) = 0;
  virtual void UnRegisterAutoObject(QObject& plugin) = 0;
  virtual QObject* GetAutoObjectPlugin() const = 0;
  virtual QString GetActiveXPluginDescription() const = 0;
  bool ActiveXPluginExists() const { return GetAutoObjectPlugin() != nullptr; }

 protected:
  ~IZelActiveXServices() = default;
};

}  // namespace orv

Q_DECLARE_INTERFACE(orv::IZelDesignerServices, "{0F281489-B430-40E3-9848-DBC2C1AB017B}")
Q_DECLARE_INTERFACE(orv::IZelDataSourceWizardServices, "{1BBF81A9-227B-45A7-B98B-5391C302A0D7}")
Q_DECLARE_INTERFACE(orv::IZelCompoundPromptsServices, "{5E23720F-8252-4661-968C-D69AE76C3973}")
Q_DECLARE_INTERFACE(orv::IZelImageGalleryServices, "{4B52948D-39E5-409D-9F82-BBBC7CB933E8}")
Q_DECLARE_INTERFACE(orv::IZelStandaloneQuillanServices, "{64B1D7A9-AEA9-4757-B94C-AB9007CD39BC}")
Q_DECLARE_INTERFACE(orv::IZelRuvoServices, "{A3FE89FD-6A9D-4EEE-8B06-E2D3CDA52C9A}")
Q_DECLARE_INTERFACE(orv::IZelKeyWordWizardServices, "{E0C27902-5A45-4012-95F5-398E3C99CD23}")
Q_DECLARE_INTERFACE(orv::IZelPrinterPrintedPictureServices,
                    "{CF1915F6-E71A-42E4-A03E-9A150B90FF65}")
Q_DECLARE_INTERFACE(orv::IZelActiveXServices, "{D8AC3199-7E7A-4E78-B4B8-81F8D98AD749}")
