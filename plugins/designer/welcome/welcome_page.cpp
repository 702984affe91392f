#include "plugins/designer/welcome/welcome_page.h"

#include <QCommandLinkButton>
#include <QLabel>
#include <QScrollArea>
#include <QSplitter>
#include <QStackedWidget>
#include <QVBoxLayout>

#include "common/text/translate.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/interfaces/host_interface.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/base/section_title.h"
#include "plugins/designer/welcome/file_preview.h"
#include "plugins/designer/welcome/recent_files.h"
#include "plugins/designer/welcome/support_page.h"
#include "plugins/designer/welcome/welcome_header.h"

namespace orv {

TWelcomePage::TWelcomePage(IZelHostAppInterface& host, QWidget* parent)
    : QWidget(parent),
      FHost(host),
      FHeader(new TWelcomeHeader),
      FPages(new QStackedWidget),
      FRecentFiles(new TRecentFiles),
      FPreview(new TFilePreview) {
  auto* const support = new TSupportPage;
  FPages->addWidget(MakeStartPage());
  FPages->addWidget(support);
  FPages->setContentsMargins(28, 14, 28, 4);
  FPages->setBackgroundRole(QPalette::Base);
  // The scroll area allows the program's window to be smaller than this page.
  auto* const scroller = new QScrollArea;
  scroller->setFrameShape(QFrame::NoFrame);
  scroller->setFocusPolicy(Qt::NoFocus);
  scroller->setWidgetResizable(true);
  scroller->setWidget(FPages);
  auto* const layout = new QVBoxLayout(this);
  layout->setContentsMargins({});
  layout->setSpacing(0);
  layout->addWidget(FHeader);
  layout->addWidget(scroller);
  connect(FHeader, &TWelcomeHeader::TabChosen, this, &TWelcomePage::ChooseTab);
  connect(support, &TSupportPage::SupportMailRequested, this, [this] { FHost.ShowSupportMail(); });
  ConnectRecentFiles();
  CreateRecentFileMenu();
}

QWidget* TWelcomePage::MakeStartPage() {
  auto* const recent = new QWidget;
  auto* const column = new QVBoxLayout(recent);
  column->setContentsMargins(24, 0, 8, 0);
  column->addWidget(NewSectionTitle(N_("Recent files")));
  column->addWidget(FRecentFiles);
  auto* const splitter = new QSplitter;
  splitter->setChildrenCollapsible(false);
  splitter->addWidget(recent);
  splitter->addWidget(FPreview);
  splitter->setStretchFactor(0, 1);
  splitter->setSizes({400, 350});
  auto* const page = new QWidget;
  auto* const row = new QHBoxLayout(page);
  row->setContentsMargins({});
  row->addWidget(MakeCommands());
  row->addWidget(splitter, 1);
  return page;
}

QWidget* TWelcomePage::MakeCommands() {
  auto* const commands = new QWidget;
  auto* const column = new QVBoxLayout(commands);
  column->setContentsMargins({});
  column->setSpacing(2);
  const auto add = [&](const char* name, const char* icon, const char* caption, const char* hint,
                       std::function<void()> run) {
    auto* const button = new QCommandLinkButton;
    button->setObjectName(name);
    button->setIcon(Icon(icon));
    button->setIconSize({22, 22});
    button->setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);
    SetText(*button, caption);
    // Otherwise the button would be narrow, and its description would have several lines.
    KeepTranslated(*button, "description", [button, hint] {
      const QSize text = button->fontMetrics().size(0, Tr(hint));
      button->setDescription(Tr(hint));
      button->setMinimumWidth(text.width() + 4 * text.height());
      button->setFixedHeight(7 * text.height() / 2);
    });
    connect(button, &QAbstractButton::clicked, this, std::move(run));
    column->addWidget(button);
  };
  using enum TNewDocumentAction;
  column->addWidget(NewSectionTitle(N_("Create a new layout")));
  add("itiNewLabel", "document-new", N_("New label"), N_("Create a new empty document"),
      [this] { FHost.NewDocument(EmptyLabel); });
  add("itiNewLabelWizard", "tools-wizard", N_("New label from wizard"),
      N_("Create a new empty document using the wizard."), [this] { FHost.NewDocument(Command); });
  add("itiNewLabelExist", "edit-copy", N_("New from existing label"),
      N_("Create a new document from an existing one."),
      [this] { FHost.NewDocument(ExistingLabel); });
  column->addSpacing(8);
  column->addWidget(NewSectionTitle(N_("Open a layout")));
  add("itiOpenModify", "document-open", N_("Open and modify"),
      N_("Opens or imports an existing layout."), [this] { FHost.OpenDocument(); });
  add("itiOpenPrint", "document-print", N_("Open and print"),
      N_("Opens a layout and prints immediately."), [this] { FHost.OpenAndPrint(); });
  add("itiOpenSample", "view-preview", N_("Open a sample label"),
      N_("Opens a sample label from existing samples gallery."), [this] { FHost.OpenSample(); });
  column->addStretch();
  return commands;
}

void TWelcomePage::ConnectRecentFiles() {
  TzelDocuments& documents = FHost.GetDocuments();
  // These signals are handled later, because their handlers rebuild the list while it is still
  // processing the click.
  const auto later = [this](auto signal, auto handler) {
    connect(FRecentFiles, signal, this, handler, Qt::QueuedConnection);
  };
  later(&TRecentFiles::OpenRequested, [&](const QString& file) { documents.LoadDocument(file); });
  later(&TRecentFiles::PrintRequested,
        [this](const QString& file) { FHost.OpenFileAndPrint(file); });
  later(&TRecentFiles::PinRequested,
        [&](const QString& file, bool keep) { documents.MRUFiles().Update(file, keep); });
  connect(FRecentFiles, &TRecentFiles::FilePointedAt, FPreview, &TFilePreview::ShowFile);
  connect(FPreview, &TFilePreview::Unreadable, this,
          [&](const QString& file) { documents.MRUFiles().Delete(file); });
}

void TWelcomePage::CreateRecentFileMenu() {
  FRecentFiles->Fill(FHost.GetDocuments().MRUFiles());
}

void TWelcomePage::ChooseTab(int tab) {
  if (tab == TWelcomeHeader::Devices) return FHost.ShowDevicesList();
  if (tab == TWelcomeHeader::Settings) return FHost.ShowSettings();
  FPages->setCurrentIndex(tab == TWelcomeHeader::Support ? 1 : 0);
}

void TWelcomePage::resizeEvent(QResizeEvent*) {
  FHeader->FitInto(height() - FPages->minimumSizeHint().height());
}

// Clears the preview, because the file may have changed before the page is shown again.
void TWelcomePage::hideEvent(QHideEvent*) {
  FRecentFiles->setCurrentItem(nullptr);
  FPreview->ShowFile({});
}

}  // namespace orv
