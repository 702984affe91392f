#include "plugins/tools/data_source_wizard/data_source_plugin.h"

#include "model/document/objects_db.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/interfaces/services.h"
#include "plugins/tools/data_source_wizard/wizard_window.h"

namespace orv::dbwizard {
namespace {

constexpr TPluginIdentity kIdentity{.ID = "orv.zelwerk.DataSourceWizard",
                                    .Name = "DataSourceWizard",
                                    .GUID = "{CDD4C3A4-EBE1-4E23-A91F-75412E2056ED}",
                                    .Description = N_("Database wizard"),
                                    .Hint = N_("OLEDB or DBConnector configuration"),
                                    .IconName = "server-database"};

}  // namespace

TzelDataSourceWizard::TzelDataSourceWizard() : TWizardPlugin(kIdentity) {}

void TzelDataSourceWizard::RegisterServices() {
  TWizardPlugin::RegisterServices();
  Service<IZelDataSourceWizardServices>()->RegisterDataSourceWizard(*this, GetDescription());
}

void TzelDataSourceWizard::UnRegisterServices() {
  TWizardPlugin::UnRegisterServices();
  Service<IZelDataSourceWizardServices>()->UnRegisterDataSourceWizard(*this);
}

TModalResult TzelDataSourceWizard::StartWizard(TWizardParam) {
  if (IsDesignerMissing()) return TModalResult::mrNone;
  TzelObjectsDB* const label = ActiveLabel();
  if (!label) {
    ShowError(WindowBelow(),
              Tr("This plugin needs an active document. Open or create a document first!"));
    return kNoDocument;
  }
  TfrmDataSourceWizard window(WindowBelow(), *label, FAppIsShuttingDown);
  const TModalResult result = ShowModal(window);
  if (result == TModalResult::mrOk)
    UpdateDBConnectInfos(label->GetDBConnections(), window.Drafts());
  return result;
}

}  // namespace orv::dbwizard
