#include "model/document/database/connection.h"

#include <QRegularExpression>
#include <QSqlDriver>
#include <QUuid>

#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "container/datasets/sql_access.h"
#include "container/datasets/sql_data_set.h"
#include "container/datasets/sql_parameters.h"
#include "model/document/database/backend.h"
#include "model/document/database/providers.h"
#include "model/document/database/reading_statement.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

TConnectionString KeysOf(const QString& connectionString) {
  TConnectionString keys = ResolveDataLink(TConnectionString(connectionString));
  // For the provider MSDASQL, this key contains the ODBC connection string.
  TConnectionString inner(keys.Value(u"Extended Properties"));
  // The result is read once more by a worker thread. That must not find another server than the one
  // for which the user was asked.
  for (const QStringView key : {u"Extended Properties", u"FILE NAME"}) inner.Remove(key);
  keys.Merge(inner);
  return keys;
}

TLogin Completed(TLogin login, const TConnectionString& keys) {
  if (login.User.isEmpty()) login.User = keys.Value({u"User ID", u"UID"});
  if (login.Password.isEmpty()) login.Password = keys.Value({u"Password", u"PWD"});
  return login;
}

}  // namespace

QString TNameQuoting::Quoted(const QString& name) const {
  auto [opening, closing] = Delimiters;
  // SQLite's brackets cannot quote a name that contains a bracket.
  if (name.contains(u']') && closing == u']') opening = closing = u'"';
  return opening + QString(name).replace(closing, QString(2, closing)) + closing;
}

QString TNameQuoting::QuotedTable(const QString& name) const {
  return HasSchemas ? Quoted(name).replace(u'.', u"\".\""_s) : Quoted(name);
}

TDatabaseConnection::TDatabaseConnection(TMode mode)
    : FMode(mode), FName(QUuid::createUuid().toString()) {}

TDatabaseConnection::~TDatabaseConnection() {
  Disconnect();
}

void TDatabaseConnection::SetConnectionString(const QString& value) {
  if (value == FConnectionString) return;
  Close();
  FConnectionString = value;
}

void TDatabaseConnection::Open() {
  if (Connected()) return;
  InBackground([](auto& connection) { connection.WithDatabase([](QSqlDatabase&) {}); });
}

void TDatabaseConnection::Close() {
  FDataSets.ForEach([](TDataSet& dataSet) { dataSet.Close(); });
  Disconnect();
}

std::shared_ptr<TDatabaseConnection> TDatabaseConnection::Lend() {
  auto borrower = std::make_shared<TDatabaseConnection>(FMode);
  borrower->FConnectionString = FConnectionString;
  borrower->Login = Login;
  // Asks the user now, because a worker thread cannot.
  if (!Connected()) {
    HidingPasswords([&] {
      const TTarget target = PrepareConnecting();
      // Passes on the content of a data link file, because the file may change in the meantime.
      borrower->FConnectionString = target.Keys.Text();
      borrower->Login = target.Login;
    });
  }
  borrower->TakeOver(*this);
  borrower->MoveToThread(nullptr);
  return borrower;
}

void TDatabaseConnection::TakeOver(TDatabaseConnection& other) {
  // Events that were handled during the wait may have opened another database.
  Disconnect();
  std::swap(FName, other.FName);
  FPassword = other.FPassword;
  FBackend = std::move(other.FBackend);
  FDriver = other.FDriver;
}

void TDatabaseConnection::MoveToThread(QThread* thread) {
  if (Connected()) FDriver->moveToThread(thread);
}

void TDatabaseConnection::Agree() {
  FIsRefused = false;
  try {
    const TConnectionString keys = KeysOf(FConnectionString);
    if (MakeBackend({keys})->HasLogin()) RememberAgreement(keys);
  } catch (const Ezel&) {
    // If the data link file cannot be read, opening the connection will report why.
  }
}

std::optional<TLogin> TDatabaseConnection::AskUser(const TTarget& target) const {
  if (!target.Backend->HasLogin()) return target.Login;
  TDatabasePlace place = target.Backend->Place();
  if (LabelName) place.Label = LabelName();
  if (LoginPrompt) return AskLogin(place, target.Login);
  return !LabelName || MayReach(target.Keys, place) ? std::optional(target.Login) : std::nullopt;
}

TDatabaseConnection::TTarget TDatabaseConnection::PrepareConnecting() {
  TTarget target{.Keys = KeysOf(FConnectionString)};
  target.Backend = MakeBackend({target.Keys, FMode == TMode::ReadOnly});
  target.Login = Completed(Login, target.Keys);
  FPassword = target.Login.Password;
  const std::optional<TLogin> login = FIsRefused ? std::nullopt : AskUser(target);
  if (!login) {
    const QString reason = LoginPrompt
                               ? Tr("The login was cancelled.")
                               : Tr("You have not allowed the label to reach this database.");
    FIsRefused = LabelName != nullptr;
    throw EDataSetError(FIsRefused ? reason + u' ' + Tr("Open the label again to decide anew.")
                                   : reason);
  }
  target.Login = *login;
  FPassword = login->Password;
  return target;
}

void TDatabaseConnection::Connect() {
  auto [keys, backend, login] = PrepareConnecting();
  base::ScopeGuard forget([&] { QSqlDatabase::removeDatabase(FName); });
  QSqlDatabase database = QSqlDatabase::addDatabase(backend->QtDriver(), FName);
  backend->Configure(database, login);
  backend->AfterOpen(OpenConnection(FName));
  forget.Dismiss();
  FBackend = std::move(backend);
  FDriver = database.driver();
}

void TDatabaseConnection::Disconnect() {
  if (!Connected()) return;
  FBackend.reset();
  QSqlDatabase::removeDatabase(FName);
}

QString TDatabaseConnection::WithoutPasswords(QString message) const {
  // If a ";" is missing, the password is part of the previous value.
  static const QRegularExpression pair(uR"((password|pwd)\s*=\s*[^\s;']+)"_s,
                                       QRegularExpression::CaseInsensitiveOption);
  const QString hidden = u"***"_s;
  if (!FPassword.isEmpty()) message.replace(FPassword, hidden);
  return message.replace(pair, u"\\1="_s + hidden).trimmed();
}

void TDatabaseConnection::HidingPasswords(const std::function<void()>& work) {
  try {
    work();
  } catch (const EDataSetError& error) {
    throw EDataSetError(WithoutPasswords(error.Message()));
  }
}

void TDatabaseConnection::WithDatabase(const std::function<void(QSqlDatabase&)>& work) {
  HidingPasswords([&] {
    if (!Connected()) Connect();
    QSqlDatabase database = OpenConnection(FName);
    work(database);
  });
}

void TDatabaseConnection::Run(const QString& statement,
                              const std::function<void(QSqlDatabase&)>& work) {
  if (FMode == TMode::ReadOnly) RequireQuery(statement);
  WithDatabase(
      [&](QSqlDatabase& database) { FBackend->Run(database, statement, [&] { work(database); }); });
}

QStringList TDatabaseConnection::TableNames(bool systemTables) {
  return InBackground([=](TDatabaseConnection& connection) {
    QStringList names;
    connection.WithDatabase([&](QSqlDatabase& database) {
      names = connection.FBackend->TableNames(database, systemTables);
    });
    return names;
  });
}

QStringList TDatabaseConnection::FieldNames(const QString& table) {
  return InBackground([=](TDatabaseConnection& connection) {
    const QString statement = u"SELECT * FROM %1 WHERE 1 = 0"_s.arg(connection.QuotedTable(table));
    QStringList names;
    connection.Run(statement, [&](QSqlDatabase& database) {
      QSqlQuery query = PrepareStatement(database, statement);
      orv::Execute(query);
      for (const TFieldDef& field : FieldsOf(query.record())) names.append(field.Name);
    });
    return names;
  });
}

TNameQuoting TDatabaseConnection::NameQuoting() {
  Open();
  TNameQuoting quoting;
  WithDatabase([&](QSqlDatabase& database) {
    quoting = {FBackend->NameDelimiters(database), FBackend->QtDriver() == u"QPSQL"};
  });
  return quoting;
}

int TDatabaseConnection::Execute(const QString& statement, const QVariantList& values) {
  return WriteInBackground([text = ParseSqlParameters(statement).Text, values](auto& connection) {
    int changed = 0;
    connection.Run(text, [&](QSqlDatabase& database) {
      // Executed without preparing it, since servers can prepare only some kinds of statement.
      if (values.isEmpty()) {
        changed = orv::Execute(database, text);
        return;
      }
      QSqlQuery query = PrepareStatement(database, text);
      for (const QVariant& value : values) query.addBindValue(value);
      orv::Execute(query);
      changed = query.numRowsAffected();
    });
    return changed;
  });
}

}  // namespace orv
