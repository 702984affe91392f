#include "host/settings_dialog/global_settings_dialog.h"

#include <QTabWidget>

#include "common/text/translate.h"
#include "host/controls/layouts.h"
#include "host/settings_dialog/editor_pages.h"
#include "host/settings_dialog/general_settings_page.h"
#include "packages/framework/forms/ok_cancel_form.h"
#include "packages/framework/messages/listeners.h"

namespace orv {
namespace {

class TfrmGlobalSettings : public TzelOKCancelForm {
 public:
  TfrmGlobalSettings(QWidget* owner, THostSettings& settings, bool designerExists)
      : TzelOKCancelForm("frmGlobalSettings", N_("Global settings"), owner),
        FGeneral(new TGeneralSettingsPage(settings, designerExists)) {
    GetjvFormStorage().AppStorage = &settings.Ini();
    auto* const pages = new QTabWidget;
    pages->setUsesScrollButtons(false);
    Content().addWidget(pages);
    AddPage(*pages, FGeneral, N_("General"));
    if (designerExists)
      FEditor.emplace(*pages, settings.AppUserSettings.UserSettings, &settings.Ini());
  }

 private:
  bool OnOKButtonClick() override {
    if (FEditor) FEditor->Store();
    const bool languageChanged = FGeneral->Store();
    TzelMessagesListeners::OfHost().PostMessageToListeners(
        {WM_APPSETTINGSCHANGED, int{languageChanged}});
    return true;
  }

  TGeneralSettingsPage* FGeneral;
  std::optional<TEditorPages> FEditor;
};

}  // namespace

TModalResult ShowGlobalSettings(QWidget* owner, THostSettings& settings, bool designerExists) {
  return TfrmGlobalSettings(owner, settings, designerExists).ShowModal();
}

}  // namespace orv
