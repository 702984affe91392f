// The keyword plug-in. For the words of a text, it decides which ones are keywords, such as
// allergens, and how they are highlighted.
#pragma once

#include "packages/framework/interfaces/wizard_interfaces.h"
#include "packages/framework/plugins/visual_plugin.h"
#include "plugins/tools/token_catalog/dialog/token_catalog_dialog.h"
#include "plugins/tools/token_catalog/stores/keyword_catalog.h"

namespace orv::keywords {

class TzelTokenCatalog : public TzelVisualPluginBaseClass, public IZelKeyWordWizardPlugin {
  Q_OBJECT
  Q_INTERFACES(orv::IZelKeyWordWizardPlugin : orv::IZelWizardPlugin)

 public:
  TzelTokenCatalog();
  ~TzelTokenCatalog() override { delete FDialog; }

  void RegisterServices() override;
  void UnRegisterServices() override;
  void OnPluginIconClick() override { StartWizard(); }

  // Returns mrNone if there is no designer.
  TModalResult StartWizard(TWizardParam param = {}) override;
  // If a database cannot be read, this is reported once, and only the other one is used.
  bool IsKeyword(const QString& word, bool useGlobalFormat,
                 TzelKeyWordLanguages languages) override;
  void GetKeywordGlobalFormat(TzelTextFormatting& formatting) override;

 private:
  void LayOutOpenLabels() const;

  TKeywordCatalog FCatalog;
  QPointer<TfrmTokenCatalog> FDialog;
};

}  // namespace orv::keywords
