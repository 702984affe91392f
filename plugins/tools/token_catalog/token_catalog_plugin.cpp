#include "plugins/tools/token_catalog/token_catalog_plugin.h"

#include "base/scope_guard.h"
#include "common/computer/system_folders.h"
#include "container/datasets/error.h"
#include "drawing/containers/shape_tree.h"
#include "model/document/objects_db.h"
#include "model/objects/text/text.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/interfaces/services.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::keywords {

TzelTokenCatalog::TzelTokenCatalog()
    : TzelVisualPluginBaseClass({.ID = "orv.zelwerk.TokenCatalog",
                                 .Name = "TokenCatalog",
                                 .GUID = "{CE9D556D-0EC7-4E38-8CCE-06D10796852B}",
                                 .Description = N_("Keywords configuration"),
                                 .Hint = N_("Keywords configuration"),
                                 .IconName = kIconName}),
      FCatalog(TzelSystemFolders().GetPluginCommonIniFilePath()) {}

void TzelTokenCatalog::RegisterServices() {
  TzelVisualPluginBaseClass::RegisterServices();
  Service<IZelKeyWordWizardServices>()->RegisterKeyWordWizard(*this, GetDescription());
}

void TzelTokenCatalog::UnRegisterServices() {
  TzelVisualPluginBaseClass::UnRegisterServices();
  Service<IZelKeyWordWizardServices>()->UnRegisterKeyWordWizard(*this);
}

TModalResult TzelTokenCatalog::StartWizard(TWizardParam) {
  const auto* const designers = Service<IZelDesignerServices>();
  if (designers && !designers->DesignerExists()) return TModalResult::mrNone;
  if (!FDialog) {
    FDialog = new TfrmTokenCatalog(FCatalog, HostApp() ? HostApp()->GetMainHandle() : nullptr);
    if (HostApp()) FDialog->GetjvFormStorage().AppStorage = &IniFileStorage();
  }
  // The dialog opens even if the database is damaged, because the user can replace it by importing
  // another one.
  Attempt(FDialog->parentWidget(), [this] { FDialog->Load(); });
  const TModalResult result = FDialog->ShowModal();
  // Also after Cancel, which does not undo changes of user keywords and languages, and imports.
  LayOutOpenLabels();
  return result;
}

bool TzelTokenCatalog::IsKeyword(const QString& word, bool useGlobalFormat,
                                 TzelKeyWordLanguages languages) {
  if (useGlobalFormat) languages = FCatalog.Global.Languages;
  try {
    return FCatalog.IsKeyWord(word, languages);
  } catch (const EDataSetError& error) {
    if (!HostApp()) throw;
    // An exception would interrupt the text's layout, and the label could not be opened. So the
    // error is only displayed.
    HostApp()->ShowDesktopAlert(nullptr,
                                Tr("Keywords cannot be highlighted: %1").arg(error.Message()),
                                GetPluginIcon(), TAlertKind::LongError, {}, /*logError=*/true);
    return FCatalog.IsKeyWord(word, languages);
  }
}

void TzelTokenCatalog::GetKeywordGlobalFormat(TzelTextFormatting& formatting) {
  formatting = FCatalog.Global.Formatting;
}

// Updates the layout of all open labels. Otherwise they would be printed with the old keywords.
void TzelTokenCatalog::LayOutOpenLabels() const {
  if (!HostApp()) return;
  for (TzelDocument* const document : HostApp()->GetDocuments().Items()) {
    TzelObjectsDB& label = document->ObjectsDB();
    const base::ScopeGuard restore(
        [&label, wasModified = label.IsModified()] { label.SetIsModified(wasModified); });
    const TDocumentLock lock(label);
    for (int layer = 0; layer < label.Layers().GetCount(); ++layer)
      ForShapeTree(*label.Layers().GetLayer(layer), [](TZWDeShapeBase& shape) {
        auto* const text = dynamic_cast<TzelText*>(&shape);
        if (text && text->UseKeyWord()) text->Changed(/*force=*/true);
      });
  }
}

}  // namespace orv::keywords
