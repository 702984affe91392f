#include "plugins/tools/token_catalog/dialog/token_catalog_dialog.h"

#include <QLabel>
#include <QTabWidget>

#include "common/ui/dialog_filter.h"
#include "common/ui/file_dialog.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/look/icons.h"
#include "plugins/tools/token_catalog/dialog/settings_page.h"
#include "plugins/tools/token_catalog/dialog/standard_page.h"
#include "plugins/tools/token_catalog/dialog/user_page.h"
#include "plugins/tools/token_catalog/stores/exchange_file.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::keywords {

TfrmTokenCatalog::TfrmTokenCatalog(TKeywordCatalog& catalog, QWidget* parent)
    : TzelOKCancelForm("frmTokenCatalog", N_("Keywords"), parent),
      FCatalog(catalog),
      FImage(new QLabel),
      FSettingsPage(new TSettingsPage),
      FStandardPage(new TStandardPage),
      FUserPage(new TUserPage(catalog.UserKeywords())) {
  auto* const header = new QHBoxLayout;
  header->addWidget(FImage);
  header->addWidget(wizards::Captioned<QLabel>(N_("Keywords configuration")), 1);
  Content().addLayout(header);

  auto* const pages = new QTabWidget;
  Content().addWidget(pages, 1);
  for (QWidget* const page :
       std::initializer_list<QWidget*>{FSettingsPage, FStandardPage, FUserPage})
    pages->addTab(page, {});
  KeepTranslated(*pages, "tabs", [pages] {
    pages->setTabText(0, Tr("Settings"));
    pages->setTabText(1, Tr("Standard keywords"));
    pages->setTabText(2, Tr("User keywords"));
  });
  resize(640, 500);

  connect(FSettingsPage, &TSettingsPage::LanguagesEdited, this, [this] {
    FCatalog.Global.Languages = FSettingsPage->TickedLanguages();
    FStandardPage->SetLanguages(FCatalog.Global.Languages);
  });
  connect(FSettingsPage, &TSettingsPage::ExportClicked, this, &TfrmTokenCatalog::Export);
  connect(FSettingsPage, &TSettingsPage::ImportClicked, this, &TfrmTokenCatalog::Import);
}

void TfrmTokenCatalog::Load() {
  // The program's style may have changed since the dialog was last shown.
  FImage->setPixmap(Icon(kIconName).pixmap({32, 32}, devicePixelRatio()));
  FSettingsPage->Load(FCatalog.Global);
  FStandardPage->SetLanguages(FSettingsPage->TickedLanguages());
  FHasStandardKeywords = false;
  FStandardPage->Load(ReadStandardKeywords(FCatalog.Folder()),
                      FCatalog.Settings().LoadStandardKeyWord());
  FHasStandardKeywords = true;
  FCatalog.UserKeywords().Load();
  FUserPage->Load();
}

bool TfrmTokenCatalog::OnOKButtonClick() {
  if (!FUserPage->Post()) return false;
  TGlobalSettings settings = FCatalog.Global;
  FSettingsPage->Store(settings);
  // If the standard keywords could not be loaded, saving the empty list would switch all of them
  // on.
  if (FHasStandardKeywords) FCatalog.Settings().SaveStandardKeyWord(FStandardPage->SwitchedOff());
  FCatalog.Settings().SaveKeyWordSettings(settings);
  FCatalog.Global = settings;
  FCatalog.RefreshTokenCatalogList();
  return true;
}

void TfrmTokenCatalog::Export() {
  const QString file =
      ChooseFile(N_("Export keywords settings"), QFileDialog::AcceptSave, "dlgSave1");
  if (file.isEmpty()) return;
  Attempt(this, [&] {
    if (OnOKButtonClick()) ExportConfiguration(FCatalog, file);
  });
}

void TfrmTokenCatalog::Import() {
  const QString file =
      ChooseFile(N_("Import keywords settings"), QFileDialog::AcceptOpen, "dlgOpen1");
  if (file.isEmpty()) return;
  bool isComplete = false;
  if (!Attempt(this, [&] { isComplete = ImportConfiguration(FCatalog, file); })) return;
  if (!isComplete) {
    const QString message =
        QString::asprintf(gettext("File %s could not be written. Is it read-only?"),
                          qUtf8Printable(FCatalog.Folder()));
    ShowTaskDialog(this, {.Title = Tr("Error"), .Content = message, .Icon = QMessageBox::Critical});
  }
  Attempt(this, [this] {
    FCatalog.ReloadKeyWordSettings();
    Load();
    FCatalog.RefreshTokenCatalogList();
  });
}

QString TfrmTokenCatalog::ChooseFile(const char* title, QFileDialog::AcceptMode mode,
                                     const QString& storageName) {
  TFormStorage& storage = GetjvFormStorage();
  const QString folderKey = storageName + ".InitialDir";
  const QString fileKey = storageName + ".FileName";
  QFileDialog dialog(this, Tr(title), storage.ReadString(folderKey, QDir::homePath()));
  dialog.setNameFilters(
      TzelUtils::DialogNameFilters(Tr("Keywords settings export file (*.kwx)|*.kwx")));
  dialog.setDefaultSuffix("kwx");
  dialog.setAcceptMode(mode);
  if (mode == QFileDialog::AcceptOpen) dialog.setFileMode(QFileDialog::ExistingFile);
  dialog.selectFile(storage.ReadString(fileKey));
  PrepareFileDialog(dialog);
  if (dialog.exec() != QDialog::Accepted) return {};
  const QFileInfo file(dialog.selectedFiles().value(0));
  storage.WriteString(folderKey, file.path());
  storage.WriteString(fileKey, file.filePath());
  return file.filePath();
}

}  // namespace orv::keywords
