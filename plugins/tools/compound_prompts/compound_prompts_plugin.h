// The plug-in that edits compound prompts. It changes only a copy, which the caller uses after OK.
#pragma once

#include "model/document/prompts/compound_prompts.h"
#include "plugins/tools/wizard_parts/wizard_plugin.h"

namespace orv::multiprompts {

class TzelplgMultiPrompts : public wizards::TWizardPlugin {
  Q_OBJECT

 public:
  TzelplgMultiPrompts();

  void RegisterServices() override;
  void UnRegisterServices() override;
  // The plug-in has no icon in the selector, because it can only edit prompts that a caller passes
  // to it.
  bool ShowInPluginSelector() const override { return false; }
  // The copy belongs to a document, and must not outlive it.
  void OnClosingDocument(TzelDocument& document) override;

  // Returns mrNone if `param` contains no compound prompts, and if there is no document or no
  // designer.
  TModalResult StartWizard(TWizardParam param = {}) override;
  TWizardParam GetWizardParam() override;
  void CleanWizard() override { FCompoundPrompts.reset(); }

 private:
  std::unique_ptr<TzelCompoundPrompts> FCompoundPrompts;
};

}  // namespace orv::multiprompts
