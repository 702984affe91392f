// The plug-ins that the designer calls on for a dialog.
#pragma once

#include <QObject>
#include <variant>

#include "model/document/text/keyword_languages.h"
#include "packages/framework/forms/form.h"

namespace orv {

class TZWDeShapeBase;
class TzelCompoundPrompts;
struct TzelTextFormatting;

// The parameter of a wizard: nothing, a label object or compound prompts.
using TWizardParam = std::variant<std::monostate, TZWDeShapeBase*, TzelCompoundPrompts*>;

class IZelWizardPlugin {
 public:
  // Runs the wizard; mrOk when the user has confirmed it.
  virtual TModalResult StartWizard(TWizardParam param = {}) = 0;
  // The wizard's working copy, if it has one, until CleanWizard.
  virtual TWizardParam GetWizardParam() { return {}; }
  virtual void SetWizardParam(TWizardParam) {}
  virtual void CleanWizard() {}

 protected:
  ~IZelWizardPlugin() = default;
};

// A class that implements one of the derived interfaces below lists "Derived:IZelWizardPlugin" in
// Q_INTERFACES.
class IZelImageGalleryPlugin : public IZelWizardPlugin {
 public:
  virtual QString GetPictureFilename() const = 0;
  virtual void SetPictureFilename(const QString&) {}

 protected:
  ~IZelImageGalleryPlugin() = default;
};

class IZelKeyWordWizardPlugin : public IZelWizardPlugin {
 public:
  virtual bool IsKeyword(const QString& word, bool useGlobalFormat,
                         TzelKeyWordLanguages languages) = 0;
  virtual void GetKeywordGlobalFormat(TzelTextFormatting& formatting) = 0;

 protected:
  ~IZelKeyWordWizardPlugin() = default;
};

}  // namespace orv

Q_DECLARE_INTERFACE(orv::IZelWizardPlugin, "{6F2A9D14-83C5-4B7E-A0D6-1E94C73B5F28}")
Q_DECLARE_INTERFACE(orv::IZelImageGalleryPlugin, "{C48D1E70-2B69-4F35-8A1C-D7E05B92F6A4}")
Q_DECLARE_INTERFACE(orv::IZelKeyWordWizardPlugin, "{0B0B7893-AACC-4AF5-AC81-96D900B71630}")
