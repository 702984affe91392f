#include "host/about/about_dialog.h"

#include <QApplication>
#include <QDateTime>
#include <QDialogButtonBox>
#include <QFileDialog>
#include <QLabel>
#include <QPushButton>
#include <QTabWidget>

#include "common/app_name.h"
#include "common/ui/dialog_filter.h"
#include "common/ui/file_dialog.h"
#include "host/about/plugins_page.h"
#include "host/about/support_file.h"
#include "host/about/system_page.h"
#include "host/controls/kept_dialog.h"
#include "host/controls/layouts.h"
#include "model/document/entries/history.h"
#include "packages/framework/forms/ok_cancel_form.h"
#include "packages/framework/forms/showing_errors.h"
#include "packages/framework/plugins/plugin_manager.h"
#include "packages/framework/plugins/standard_services.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

#ifdef __OPTIMIZE__
constexpr bool kIsDebugBuild = false;
#else
constexpr bool kIsDebugBuild = true;
#endif

QString VersionText() {
  QString text = QString::asprintf(gettext("%s version %s"), gettext("Standard"),
                                   qUtf8Printable(SuiteVersion().HostVersion));
  if (!kIsDebugBuild) return text;
  const QDateTime built = QFileInfo(QApplication::applicationFilePath()).lastModified();
  return text + u'\n' +
         QString::asprintf(gettext("Debug build: %s"),
                           qUtf8Printable(QLocale().toString(built, QLocale::ShortFormat)));
}

QWidget* NewProductPage(const QString& productName) {
  auto* const picture = new QLabel;
  picture->setPixmap(QApplication::windowIcon().pixmap(128));
  QLabel* const name = NewPlainLabel(productName);
  QFont font = name->font();
  font.setPointSizeF(font.pointSizeF() * 2.4);
  name->setFont(font);
  QLabel* const version = NewPlainLabel();
  version->setTextInteractionFlags(Qt::TextSelectableByMouse);
  KeepTranslated(*version, "text", [version] { version->setText(VersionText()); });

  auto* const page = new QWidget;
  auto* const column = new QVBoxLayout(page);
  column->addStretch();
  for (QLabel* const label : {picture, name, version}) {
    label->setAlignment(Qt::AlignCenter);
    column->addWidget(label);
  }
  column->addStretch();
  return page;
}

class TfrmAbout : public TzelOKCancelForm {
 public:
  TfrmAbout(QWidget& owner, TzelPfPluginManager& manager);

  void setVisible(bool visible) override;

 private:
  void ShowPage();
  void Export();
  bool OnOKButtonClick() override;

  TzelPfPluginManager& FPluginsManager;
  QTabWidget* FPages = new QTabWidget;
  TPluginsPage* FPlugins;
  QVBoxLayout* FSystemPlace;
  QWidget* FSystem = nullptr;  // created again each time it is shown
  QPushButton* FExport = NewButton(N_("&Export to file"), "document-export");
  QString FLastSavedFileName = u"PC_Config.xml"_s;
};

TfrmAbout::TfrmAbout(QWidget& owner, TzelPfPluginManager& manager)
    : TzelOKCancelForm("frmAbout", N_("About"), &owner),
      FPluginsManager(manager),
      FPlugins(new TPluginsPage(manager)) {
  resize(780, 500);
  Content().addWidget(FPages);
  const QString productName = TzelUtils::GetAppCommercialName(u"ORV"_s, true);
  FPages->addTab(NewProductPage(productName), productName);
  AddPage(*FPages, FPlugins, N_("Plugins"));
  FSystemPlace = &AddPage(*FPages, N_("System"));
  Buttons().addButton(FExport, QDialogButtonBox::ResetRole);
  connect(FExport, &QPushButton::clicked, this, &TfrmAbout::Export);
  connect(FPages, &QTabWidget::currentChanged, this, &TfrmAbout::ShowPage);
}

void TfrmAbout::setVisible(bool visible) {
  if (visible)
    ShowPage();
  else
    delete std::exchange(FSystem, nullptr);
  TzelOKCancelForm::setVisible(visible);
}

void TfrmAbout::ShowPage() {
  const bool isSystem = FPages->currentWidget() == FSystemPlace->parentWidget();
  FExport->setVisible(isSystem);
  if (isSystem && !FSystem) FSystemPlace->addWidget(FSystem = NewSystemPage());
}

void TfrmAbout::Export() {
  QFileDialog dialog(this, WithoutMnemonic(FExport->text()), FLastSavedFileName);
  dialog.setAcceptMode(QFileDialog::AcceptSave);
  dialog.setNameFilters(TzelUtils::DialogNameFilters(Tr("XML file (*.xml)|*.xml")));
  dialog.setDefaultSuffix(u"xml"_s);
  PrepareFileDialog(dialog);
  if (dialog.exec() != Accepted) return;
  FLastSavedFileName = dialog.selectedFiles().value(0);
  RunShowingErrors(
      this, [this] { TzelHostAppSupport::SaveSupportFile(FLastSavedFileName, FPluginsManager); });
}

bool TfrmAbout::OnOKButtonClick() {
  if (FPlugins->IsEdited()) FPluginsManager.PackageList = FPlugins->Infos().PackagesList();
  return true;
}

}  // namespace

TModalResult ShowAboutBox(QWidget& owner, TzelPfPluginManager& pluginsManager) {
  return KeptDialog<TfrmAbout>(owner, pluginsManager).ShowModal();
}

}  // namespace orv
