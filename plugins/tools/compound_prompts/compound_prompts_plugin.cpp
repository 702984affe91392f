#include "plugins/tools/compound_prompts/compound_prompts_plugin.h"

#include "common/text/translate.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/interfaces/services.h"
#include "plugins/tools/compound_prompts/editor_window.h"

namespace orv::multiprompts {
namespace {

constexpr TPluginIdentity kIdentity{.ID = "orv.zelwerk.CompoundPrompts",
                                    .Name = "CompoundPrompts",
                                    .GUID = "{E2978FE5-11A8-4622-9606-4DA594110F4C}",
                                    .Description = N_("Compound prompts plugin"),
                                    .Hint = N_("Allows the creation of compound prompts"),
                                    .IconName = "view-form"};

}  // namespace

TzelplgMultiPrompts::TzelplgMultiPrompts() : TWizardPlugin(kIdentity) {}

void TzelplgMultiPrompts::RegisterServices() {
  TWizardPlugin::RegisterServices();
  Service<IZelCompoundPromptsServices>()->RegisterCompoundPrompts(*this, GetDescription());
}

void TzelplgMultiPrompts::UnRegisterServices() {
  TWizardPlugin::UnRegisterServices();
  Service<IZelCompoundPromptsServices>()->UnRegisterCompoundPrompts(*this);
}

void TzelplgMultiPrompts::OnClosingDocument(TzelDocument& document) {
  if (FCompoundPrompts && FCompoundPrompts->Document() == &document.ObjectsDB()) CleanWizard();
}

TModalResult TzelplgMultiPrompts::StartWizard(TWizardParam param) {
  auto* const* const given = std::get_if<TzelCompoundPrompts*>(&param);
  TzelObjectsDB* const label = ActiveLabel();
  if (!given || !*given || !label || IsDesignerMissing()) return TModalResult::mrNone;
  auto copy = std::make_unique<TzelCompoundPrompts>(static_cast<IzelDocument*>(label));
  copy->DependenciesUpdate = false;
  copy->Assign(**given);
  FCompoundPrompts = std::move(copy);
  TfrmCompoundPrompts window(WindowBelow(), *FCompoundPrompts, IniFileStorage());
  return ShowModal(window);
}

TWizardParam TzelplgMultiPrompts::GetWizardParam() {
  return FCompoundPrompts ? TWizardParam(FCompoundPrompts.get()) : TWizardParam();
}

}  // namespace orv::multiprompts
