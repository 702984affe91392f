#include "plugins/designer/fields/services.h"

#include "base/scope_guard.h"
#include "model/document/prompts/compound_prompts.h"
#include "model/objects/barcodes/object/barcode.h"
#include "packages/framework/interfaces/host_interface.h"
#include "packages/framework/interfaces/model_services.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/interfaces/services.h"
#include "packages/framework/interfaces/wizard_interfaces.h"
#include "plugins/designer/base/designer_context.h"

namespace orv::services {
namespace {

// Returns the plug-in, or null if it is not loaded or there is no host.
template <typename Services, typename... Parameters, typename... Arguments>
QObject* Plugin(QObject* (Services::*get)(Parameters...) const, const Arguments&... arguments) {
  const Services* const services = Service<Services>();
  return services ? (services->*get)(arguments...) : nullptr;
}

QObject* ImageGallery() {
  return Plugin(&IZelImageGalleryServices::GetImageGalleryPlugin);
}

QObject* CompoundPromptsWizard() {
  return Plugin(&IZelCompoundPromptsServices::GetCompoundPrompts);
}

QObject* SymbologyWizard(const TzelBarcode& barcode) {
  return Plugin(&IZelSymbologyWizardServices::FindSymbologyWizard, barcode.GetBarcodeTypeAsText());
}

}  // namespace

bool ExpertMode() {
  return DesignerContext().HostApp && DesignerContext().HostApp->GetExpertMode();
}

bool DBPluginExists() {
  return Plugin(&IZelDataSourceWizardServices::GetDataSourceWizard);
}

bool KeywordPluginExists() {
  return Plugin(&IZelKeyWordWizardServices::GetKeyWordWizard);
}

void ShowColorManagementForm(TzelColorManagementProperties& properties, QStringList& splitColors) {
  if (auto* const colors = Service<IzelColorManagementServices>())
    colors->ShowColorManagementForm(properties, splitColors);
}

bool ImageGalleryPluginExists() {
  return ImageGallery();
}

std::optional<QString> ChooseFromGallery() {
  auto* const gallery = qobject_cast<IZelImageGalleryPlugin*>(ImageGallery());
  if (!gallery || gallery->StartWizard() != TModalResult::mrOk) return {};
  return gallery->GetPictureFilename();
}

bool CompoundPromptsPluginExists() {
  return CompoundPromptsWizard();
}

bool RunCompoundPromptsWizard(TzelCompoundPrompts& prompts) {
  auto* const wizard = qobject_cast<IZelWizardPlugin*>(CompoundPromptsWizard());
  if (!wizard) return false;
  const base::ScopeGuard clean([wizard] { wizard->CleanWizard(); });
  if (wizard->StartWizard(&prompts) != TModalResult::mrOk) return false;
  const TWizardParam result = wizard->GetWizardParam();
  if (const auto* const edited = std::get_if<TzelCompoundPrompts*>(&result); edited && *edited)
    prompts.Assign(**edited);
  return true;
}

bool SymbologyWizardExists(const TzelBarcode& barcode) {
  return SymbologyWizard(barcode);
}

bool RunSymbologyWizard(TzelBarcode& barcode) {
  auto* const wizard = qobject_cast<IZelWizardPlugin*>(SymbologyWizard(barcode));
  return wizard && wizard->StartWizard(&barcode) == TModalResult::mrOk;
}

}  // namespace orv::services
