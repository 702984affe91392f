// The plug-in that edits the database connections of the active document.
#pragma once

#include "plugins/tools/wizard_parts/wizard_plugin.h"

namespace orv::dbwizard {

class TzelDataSourceWizard : public wizards::TWizardPlugin {
  Q_OBJECT

 public:
  // The result of StartWizard if no document is open.
  static constexpr auto kNoDocument = static_cast<TModalResult>(3);

  TzelDataSourceWizard();

  void RegisterServices() override;
  void UnRegisterServices() override;
  void AppShutDown() override { FAppIsShuttingDown = true; }
  void OnPluginIconClick() override { StartWizard(); }
  TModalResult StartWizard(TWizardParam param = {}) override;

 private:
  bool FAppIsShuttingDown = false;
};

}  // namespace orv::dbwizard
