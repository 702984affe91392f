// The commands of the main window, and their places in its ribbon.
#include <QFileInfo>
#include <QMenu>
#include <QToolBar>
#include <QUrl>

#include "base/installed_folder.h"
#include "common/files/host_path.h"
#include "host/command_line/arguments.h"
#include "host/printing/print_road.h"
#include "host/services/app_services.h"
#include "host/settings/host_settings.h"
#include "host/support/desktop_programs.h"
#include "host/window/main_window.h"
#include "host/window/plugin_selector.h"
#include "host/window/quick_access.h"
#include "host/window/status_bar.h"
#include "packages/framework/controls/command.h"
#include "packages/framework/controls/typed_text.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/ribbon/ribbon.h"
#include "packages/framework/translation/language.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

QMenu& AddMenu(QMenu& parent, const char* title, const char* iconName) {
  QMenu& menu = *parent.addMenu(Icon(iconName), QString());
  SetText(menu, title, "title");
  menu.setToolTipsVisible(true);
  return menu;
}

void ShowHomePage(QWidget& window) {
  const QString address = u"https://www.orv.example/"_s;
  if (!OpenOnDesktop(address, "x-scheme-handler/https"))
    ShowError(&window, Tr("No web browser is installed. The address is %1").arg(address));
}

}  // namespace

void TfrmMain::CreateActions() {
  const auto active = [this]() -> TzelDocument& { return *FDocuments->ActiveDocument(); };
  const auto repeatPrint = [this] {
    FIsF4Shortcut = true;
    Print();
  };
  // clang-format off
  const TCommand commands[] = {
      {"actNewDoc", N_("New document"), N_("Create a new empty document"), "document-new", "Ctrl+N",
       [this] { CreateDocument(TNewDocumentAction::Command); }},
      {"actFileOpen", N_("Open"), N_("Open an existing file"), "document-open", "Ctrl+O",
       [this] { FDocumentCommands.Open(); }},
      {"actSave", N_("Save"), N_("Save the active document"), "document-save", "Ctrl+S",
       [=, this] { FDocumentCommands.Save(active()); }},
      {"actSaveAs", N_("Save as"), N_("Save the active document with another name"),
       "document-save-as", "Ctrl+Shift+S", [=, this] { SaveAs(active()); }},
      {"actPrint", N_("Print"), N_("Send the active document to the spooler"), "document-print",
       "Ctrl+P", [this] { Print(); }},
      {"actQuickPrint", N_("Quick print"),
       N_("Sends the document to the printer without any modifications."), "document-print-direct",
       "F4", repeatPrint},
      {"actPrintersList", N_("Configure devices list"), N_("Show devices list."), "printer", "F10",
       [this] { ShowDevicesList(); }},
      {"actDocPrinterConfig", N_("Document printer configuration"),
       N_("Show the device list saved in the document"), "document-properties", "",
       [this] { ConfigureDocumentDevices(); }},
      {"actSaveToCF", N_("Memory card"), N_("Store the label for printing without a computer"),
       "media-flash-sd-mmc", "Ctrl+Shift+P", [this] { FPrintRoad->DoMemoryCardUpload(); }},
      {"actLaserPreview", N_("Laser preview"), "", "", "Ctrl+Alt+W",
       [this] { FPrintRoad->DoLaserPreview(); }},
      {"actShowSpooler", N_("Spooler"), N_("Show spoolers"), "view-list-details", "",
       [this] { FServices->ShowSpoolers(); }},
      {"actAbout", N_("About"), N_("Show the version and the plug-ins"), "help-about", "",
       [this] { ShowAbout(); }},
      {"actAppSettings", N_("Settings"), N_("Application options"), "configure", "",
       [this] { EditSettings(); }},
      {"actSendMail", N_("Support"), N_("Send an email to the orv support"), "mail-message-new",
       "Ctrl+E", [this] { ShowSupportMail(); }},
      {"actHomePages", N_("orv Homepage"), N_("Access the orv web site"), "internet-services", "",
       [this] { ShowHomePage(*this); }},
      {"actHelp", N_("Help"), N_("Open the manual"), "help-contents", "F1", [this] { ShowHelp(); }},
      {"actQuit", N_("Close"), N_("Close the program"), "application-exit", "", [this] { close(); }},
  };
  // clang-format on
  for (TCommand command : commands) {
    command.Execute = [this, execute = command.Execute] {
      TakeOverTypedText();
      Run(execute);
    };
    QAction* const action = MakeAction(*this, command);
    SetText(*action, command.Hint, "statusTip");
    addAction(action);
  }
}

QAction& TfrmMain::Action(const char* name) const {
  return *findChild<QAction*>(QLatin1StringView(name), Qt::FindDirectChildrenOnly);
}

void TfrmMain::CreateRibbon() {
  const bool isRestricted = HasOption(FStartupParameters, "USER");
  const QStringList hidden{u"actNewDoc"_s, u"actSave"_s, u"actSaveAs"_s, u"actPrintersList"_s};
  auto* const page = new TzelPage(N_("General"));
  const auto addGroup = [&](const char* title, std::initializer_list<const char*> names) {
    TzelToolBar& group = page->AddToolBar(title);
    for (const char* const name : names)
      if (!isRestricted || !hidden.contains(QLatin1StringView(name)))
        group.AddLargeButton(Action(name));
  };
  addGroup(N_("File"), {"actFileOpen", "actNewDoc", "actSaveAs", "actSave"});
  addGroup(N_("PrintingTopic"), {"actPrint", "actPrintersList", "actSaveToCF"});
  addGroup(N_("Global"), {"actAbout", "actSendMail", "actAppSettings"});

  auto* const selector = new TPluginSelector;
  TzelToolBar& plugins = page->AddToolBar(N_("Plugins"));
  plugins.AddRows({{selector}});
  plugins.SetFoldedIcon(Icon("plugins"));
  connect(FServices.get(), &TzelAppServices::VisualModulesChanged, selector,
          [this, selector] { selector->SetModules(FServices->GetVisualModules()); });
  FRibbon->AddPage(page);
  connect(FRibbon, &TzelRibbonBar::PageChanged, this, [this](const TzelPage* active) {
    if (!active || GetApplicationState() != TApplicationState::Running) return;
    if (auto* const module = qobject_cast<IZelVisualModule*>(active->Plugin))
      module->BringPluginToFront();
  });

  FillQuickAccess(
      FRibbon->QuickAccess(), FStorage,
      {{"actqaOpen", N_("Open"), Action("actFileOpen")},
       {"actqaNew", N_("New"), Action("actNewDoc")},
       {"actqaSave", N_("Save"), Action("actSave"), true},
       {"actqaSaveAs", N_("Save as"), Action("actSaveAs")},
       {"actqaPrint", N_("Print"), Action("actPrint"), true},
       {"actqaPrinterSettings", N_("Configure devices list"), Action("actPrintersList")}},
      !isRestricted);
  FRibbon->Corner().addAction(&Action("actHelp"));
  CreateApplicationMenu();
}

void TfrmMain::CreateApplicationMenu() {
  QMenu& menu = FRibbon->ApplicationMenu();
  menu.addAction(&Action("actFileOpen"));
  QMenu& recent = AddMenu(menu, N_("Recent Files"), "document-open-recent");
  connect(&menu, &QMenu::aboutToShow, this, [this, &recent] { FillRecentFiles(recent); });
  menu.addActions({&Action("actNewDoc"), &Action("actSave"), &Action("actSaveAs")});
  menu.addSeparator();
  QAction* const choosePrinter =
      MakeAction(menu, {"actChoosePrinter", N_("Print"),
                        N_("Select your printer, adjust printer settings and print."),
                        "document-print", "", [this] { Action("actPrint").trigger(); }});
  connect(&Action("actPrint"), &QAction::enabledChanged, choosePrinter, &QAction::setEnabled);
  AddMenu(menu, N_("PrintingTopic"), "document-print")
      .addActions({&Action("actQuickPrint"), choosePrinter, &Action("actDocPrinterConfig")});
  AddMenu(menu, N_("Open internet location..."), "internet-services")
      .addActions({&Action("actSendMail"), &Action("actHomePages")});
  menu.addSeparator();
  menu.addAction(&Action("actQuit"));
}

void TfrmMain::FillRecentFiles(QMenu& menu) {
  menu.clear();
  for (const TzelMRUFile& file : FDocuments->MRUFiles().Items()) {
    QAction* const entry =
        menu.addAction(file.DisplayName().replace(u'&', u"&&"_s), this,
                       [this, name = file.Filename] { FDocuments->LoadDocument(name); });
    QString hint = u"<p style='white-space: pre'>"_s + file.Filename.toHtmlEscaped();
    if (!file.FileDesc.isEmpty())
      hint += u"<br><b>%1</b><br>%2"_s.arg(Tr("Layout description"), file.FileDesc.toHtmlEscaped());
    entry->setToolTip(hint);
  }
  menu.setEnabled(!menu.isEmpty());
}

void TfrmMain::UpdateActions() {
  const TzelDocument* const document = FDocuments->ActiveDocument();
  const bool canPrint = document && FServices->DriverExists();
  Action("actSave").setEnabled(document &&
                               (document->IsModified() || HasTypedText() || !document->HasFile()));
  Action("actSaveAs").setEnabled(document);
  Action("actPrint").setEnabled(canPrint);
  Action("actQuickPrint").setEnabled(canPrint);
  Action("actDocPrinterConfig")
      .setEnabled(document && FDocuments->ActiveDocument()->ObjectsDB().Devices().Count() > 0);
  Action("actSaveToCF").setEnabled(canPrint && FServices->StandalonePluginExists());
  FStatusBar->SetReadOnly(document && document->IsReadOnly());
}

void TfrmMain::Print() {
  if (FServices->DriverExists())
    FPrintRoad->DoPrint({.ShowNoPrinter = FSettings.ShowNoPrinterWarning});
}

void TfrmMain::ShowHelp() {
  const QString folder = FromHostPath(base::InstalledFolder() / "Doc");
  for (const QString& language : {GetCurrentLanguage().left(2), u"EN"_s}) {
    const QString manual = u"%1/%2/BA_OrvlabelQ4_%2.pdf"_s.arg(folder, language);
    if (!QFileInfo::exists(manual)) continue;
    if (!OpenOnDesktop(QUrl::fromLocalFile(manual), "application/pdf"))
      ShowError(this, QString::asprintf(gettext("No program opens PDF files. The manual is %s"),
                                        qUtf8Printable(manual)));
    return;
  }
  ShowError(this, Tr("The help file cannot be found"));
}

}  // namespace orv
