#include "plugins/tools/data_source_wizard/boxes/data_link_dialog.h"

#include <QComboBox>
#include <QDialogButtonBox>
#include <QFileInfo>
#include <QLineEdit>
#include <QPushButton>
#include <QRegularExpression>

#include "common/text/text_utils.h"
#include "common/ui/file_dialog.h"
#include "model/document/database/connection.h"
#include "model/document/database/providers.h"
#include "packages/framework/controls/button_edit.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/waiting/waiting.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::dbwizard {

using namespace Qt::StringLiterals;
using namespace std::string_view_literals;
using namespace wizards;

struct TLinkProvider {
  const char* Caption;
  QString Name;        // empty: any provider
  QStringList Fields;  // the captions of its fields
  bool HasLogin = false;

  bool IsFolder() const { return Fields.contains("Folder"); }
};

namespace {

const std::vector<TLinkProvider>& Providers() {
  static const std::vector<TLinkProvider> providers = {
      {N_("Text files (CSV)"), "Microsoft.ACE.OLEDB.12.0", {"Folder"}},
      {N_("SQLite database"), "SQLite", {"Database file"}},
      {"PostgreSQL", "PostgreSQL", {"Server", "PortNumber", "Database"}, true},
      {"MariaDB / MySQL", "MariaDB", {"Server", "PortNumber", "Database"}, true},
      {"SQL Server", "SQLOLEDB", {"Server", "Database"}, true},
      {"ODBC",
       "MSDASQL",
       {"Data source name (DSN)", "ODBC driver", "ODBC server", "ODBC database"},
       true},
      {N_("Data link file (.udl)"), "", {"Data link file"}, true},
  };
  return providers;
}

// Returns the provider in a connection string, or null if the dialog does not support it.
const TLinkProvider* ProviderOf(const TConnectionString& keys) {
  if (!keys.Value(u"FILE NAME").isEmpty()) return &Providers().back();
  const bool isText = keys.Value(u"Extended Properties").startsWith(u"text", Qt::CaseInsensitive);
  QString name = keys.Value(u"Provider").section(u'.', 0, 0);
  if (name.isEmpty() && !keys.Value({u"DSN", u"Driver"}).isEmpty()) name = u"MSDASQL"_s;
  for (const TLinkProvider& provider : Providers()) {
    if (provider.IsFolder() ? isText
                            : !name.isEmpty() && !name.compare(provider.Name, Qt::CaseInsensitive))
      return &provider;
  }
  return nullptr;
}

QString WithoutEmptyValues(const TConnectionString& keys) {
  // A value that contains ";" is enclosed in double quotes, and double quotes within it are
  // doubled.
  static const QRegularExpression pair(uR"([^;=]*=("(?:[^"]|"")*"|[^;]*))"_s);
  QStringList pairs;
  for (const QRegularExpressionMatch& match : pair.globalMatch(keys.Text()))
    if (match.capturedLength(1) > 0) pairs += match.captured();
  return pairs.join(u';');
}

}  // namespace

TDataLinkDialog::TDataLinkDialog(QWidget* parent, const QString& connectionString,
                                 const TLogin& login)
    : TzelOKCancelForm("frmDataLink", N_("Data link properties"), parent),
      FOriginal(connectionString),
      FOriginalProvider(ProviderOf(TConnectionString(connectionString))),
      FForm(new QFormLayout),
      FProviders(new QComboBox),
      FFirstRow(Captioned<QCheckBox>(N_("First row contains column names"))),
      FFolderHint(NewLabel(N_("Each text file in the folder is a table."))),
      FUser(new QLineEdit),
      FPassword(new QLineEdit) {
  const QStringList installed = GetProviderNames();
  for (int i = 0; const TLinkProvider& provider : Providers()) {
    if (provider.Name.isEmpty() || installed.contains(provider.Name))
      FProviders->addItem(Tr(provider.Caption), i);
    if (&provider == FOriginalProvider) FProviders->setCurrentIndex(FProviders->count() - 1);
    ++i;
  }
  AddRow(*FForm, N_("Provider"), FProviders);

  for (const auto& [caption, key] : {std::pair(N_("Database file"), "Data Source"),
                                     {N_("Folder"), "Data Source"},
                                     {N_("Data link file"), "FILE NAME"}}) {
    auto* const edit =
        new TzelButtonEdit([this](QWidget&, const QString& present) { return Browse(present); });
    AddKeyEdit(caption, key, edit, edit->Edit());
  }
  auto* const drivers = new QComboBox;
  drivers->setEditable(true);
  drivers->addItems(OdbcDriverNames());
  AddKeyEdit(N_("ODBC driver"), "Driver", drivers, *drivers->lineEdit());
  for (const auto& [caption, key] : {std::pair(N_("Server"), "Data Source"),
                                     {N_("PortNumber"), "Port"},
                                     {N_("Database"), "Initial Catalog"},
                                     {N_("ODBC server"), "Server"},
                                     {N_("ODBC database"), "Database"},
                                     {N_("Data source name (DSN)"), "DSN"}}) {
    auto* const edit = new QLineEdit;
    AddKeyEdit(caption, key, edit, *edit);
  }

  const TConnectionString keys(connectionString);
  const QString header = TConnectionString(keys.Value(u"Extended Properties")).Value(u"HDR");
  FFirstRow->setChecked(header.compare(u"No", Qt::CaseInsensitive) != 0);
  FForm->addRow(QString(), FFirstRow);
  FForm->addRow(QString(), FFolderHint);
  FUser->setText(login.User.isEmpty() ? keys.Value({u"User ID", u"UID"}) : login.User);
  FPassword->setText(login.Password.isEmpty() ? keys.Value({u"Password", u"PWD"}) : login.Password);
  FPassword->setEchoMode(QLineEdit::Password);
  AddRow(*FForm, N_("Username"), FUser);
  AddRow(*FForm, N_("Password"), FPassword);
  Content().addLayout(FForm);
  Content().addStretch();

  QPushButton* const test = Buttons().addButton(Tr("Test connection"), QDialogButtonBox::ResetRole);
  connect(test, &QPushButton::clicked, this, &TDataLinkDialog::TestConnection);
  connect(FProviders, &QComboBox::currentIndexChanged, this, &TDataLinkDialog::ShowProvider);
  ShowProvider();
  resize(520, 300);
}

void TDataLinkDialog::AddKeyEdit(const char* caption, const char* key, QWidget* control,
                                 QLineEdit& edit) {
  const bool isOriginal = FOriginalProvider && FOriginalProvider->Fields.contains(caption);
  edit.setText(isOriginal ? TConnectionString(FOriginal).Value(QString(key)) : QString());
  AddRow(*FForm, caption, control);
  FKeyEdits.push_back({caption, key, control, &edit});
}

const TLinkProvider& TDataLinkDialog::Provider() const {
  return Providers()[FProviders->currentData().toInt()];
}

std::optional<QString> TDataLinkDialog::Browse(const QString& present) {
  const QString file = AskForFile(this, Tr(Provider().Caption), present);
  return file.isEmpty() ? std::nullopt : std::optional(file);
}

void TDataLinkDialog::ShowProvider() {
  for (const TKeyEdit& field : FKeyEdits)
    FForm->setRowVisible(field.Control, Provider().Fields.contains(field.Caption));
  for (QWidget* const ofFolder : QWidgetList{FFirstRow, FFolderHint})
    FForm->setRowVisible(ofFolder, Provider().IsFolder());
  FForm->setRowVisible(FUser, Provider().HasLogin);
  FForm->setRowVisible(FPassword, Provider().HasLogin);
}

QString TDataLinkDialog::ConnectionString() const {
  TConnectionString keys(&Provider() == FOriginalProvider ? FOriginal : QString());
  if (!Provider().Name.isEmpty() && keys.Value(u"Provider").isEmpty())
    keys.SetValue("Provider", Provider().Name);
  for (const TKeyEdit& field : FKeyEdits)
    if (Provider().Fields.contains(field.Caption)) keys.SetValue(field.Key, field.Edit->text());
  if (Provider().IsFolder()) {
    if (const QString file = TextFile(); !file.isEmpty())
      keys.SetValue("Data Source", QFileInfo(file).path());
    TConnectionString properties(keys.Value(u"Extended Properties"));
    properties.SetValue("HDR", FFirstRow->isChecked() ? "Yes" : "No");
    keys.SetValue("Extended Properties", "text;" + properties.Text());
  }
  for (const char* const key : {"User ID", "UID", "Password", "PWD"}) keys.SetValue(key, {});
  return WithoutEmptyValues(keys);
}

// Returns the text file if the user has chosen one instead of its folder.
QString TDataLinkDialog::TextFile() const {
  if (!Provider().IsFolder()) return {};
  const auto folder = std::ranges::find(FKeyEdits, "Folder"sv, &TKeyEdit::Caption);
  const QString path = folder->Edit->text();
  const auto isFile = [file = TzelUtils::ExpandEnvVar(path)] { return QFileInfo(file).isFile(); };
  return AwaitWorker(kReadingFile, isFile).get() ? path : QString();
}

TLogin TDataLinkDialog::Login() const {
  return Provider().HasLogin ? TLogin{FUser->text(), FPassword->text()} : TLogin();
}

bool TDataLinkDialog::HasPath() {
  for (const TKeyEdit& field : FKeyEdits) {
    if (!qobject_cast<TzelButtonEdit*>(field.Control) || !field.Edit->text().isEmpty() ||
        !Provider().Fields.contains(field.Caption))
      continue;
    ShowError(this, Tr("The field \"%1\" is still empty.").arg(Tr(field.Caption)));
    field.Edit->setFocus();
    return false;
  }
  return true;
}

void TDataLinkDialog::TestConnection() {
  if (!HasPath()) return;
  const auto listTables = [this] {
    TDatabaseConnection connection;
    connection.SetConnectionString(TzelUtils::ExpandEnvVar(ConnectionString()));
    connection.Login = Login();
    connection.TableNames();
  };
  if (Attempt(this, listTables))
    ShowTaskDialog(this, {.Title = windowTitle(), .Content = Tr("The connection works.")});
}

}  // namespace orv::dbwizard
