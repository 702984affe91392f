// A connection to the database that a connection string names (see providers.h). It needs no
// document. Its methods throw EDataSetError, whose text never holds a password, and give up on a
// silent server after a time limit. Where they wait for the database on a worker thread (see
// common/threads/waiter.h), they throw ECancelled when the user stops waiting.
//
//   TDatabaseConnection connection(TDatabaseConnection::TMode::ReadWrite);
//   connection.SetConnectionString("Provider=SQLite;Data Source=/data/labels.db");
//   connection.Execute("DELETE FROM labels WHERE name = ?", {name});
#pragma once

#include <QStringList>
#include <QThread>
#include <QVariant>

#include "base/observer_list.h"
#include "base/scope_guard.h"
#include "common/threads/waiter.h"
#include "model/document/database/connection_string.h"
#include "model/document/database/login.h"

class QSqlDatabase;
class QSqlDriver;

namespace orv {

class TBackend;
class TSqlDataSet;

// The characters that enclose the names of tables and fields in SQL statements.
struct ZELOBJECTSDB_EXPORT TNameQuoting {
  std::pair<QChar, QChar> Delimiters;
  bool HasSchemas = false;  // a table is listed as "schema.table"

  QString Quoted(const QString& name) const;
  QString QuotedTable(const QString& name) const;
};

class ZELOBJECTSDB_EXPORT TDatabaseConnection {
 public:
  // A read-only connection can only execute single queries.
  enum class TMode { ReadOnly, ReadWrite };

  explicit TDatabaseConnection(TMode mode = TMode::ReadOnly);
  TDatabaseConnection(const TDatabaseConnection&) = delete;
  TDatabaseConnection& operator=(const TDatabaseConnection&) = delete;
  ~TDatabaseConnection();

  const QString& ConnectionString() const { return FConnectionString; }
  // Setting another string closes the connection.
  void SetConnectionString(const QString& value);

  // Whether Open calls the login handler. This only applies to databases with a login.
  bool LoginPrompt = false;
  // Returns the name of the label file from which the connection comes; null for other connections.
  // If it is set, the user has to agree before a server is reached (see login.h).
  std::function<QString()> LabelName;
  // Whether the user has refused to let the label reach the server, or has cancelled the login.
  // Opening the connection then fails without another question, until Agree is called.
  bool IsRefused() const { return FIsRefused; }
  // Copies the user's refusal from the connection of the original label, so that the user is not
  // asked again for a copy of the label.
  void TakeRefusal(const TDatabaseConnection& original) { FIsRefused = original.FIsRefused; }
  // Records the user's agreement to the connection. Called when the user has set it up.
  void Agree();
  // If the user or password is empty, it is taken from the connection string.
  TLogin Login;

  // Connects to the database. Functions that need the database do so themselves.
  void Open();
  // Closes the connection, and its datasets before it.
  void Close();
  bool Connected() const { return FBackend != nullptr; }

  // Calls `work(connection)`, and passes on its result or its exception. On a worker thread `work`
  // gets a connection that has borrowed this one's database. When the user cancels, the database is
  // not given back, and this connection is closed.
  template <typename Work>
  auto InBackground(Work work) {
    return Lending(
        {N_("Waiting for the database..."), N_("You have stopped waiting for the database.")},
        std::move(work));
  }
  // Like InBackground, for `work` that changes the database: the user can only cancel while the
  // database is being connected.
  template <typename Work>
  auto WriteInBackground(Work work) {
    Open();
    return Lending({N_("Writing to the database...")}, std::move(work));
  }

  // The names of the tables and views.
  QStringList TableNames(bool systemTables = false);
  QStringList FieldNames(const QString& table);
  TNameQuoting NameQuoting();
  // The characters before and behind a name in SQL.
  std::pair<QChar, QChar> NameDelimiters() { return NameQuoting().Delimiters; }
  // Quotes a name from FieldNames for SQL, whatever characters it contains.
  QString QuotedName(const QString& name) { return NameQuoting().Quoted(name); }
  // Quotes a name from TableNames for SQL, whatever characters it contains.
  QString QuotedTable(const QString& name) { return NameQuoting().QuotedTable(name); }

  // Binds the values to the statement's "?" in their order. Returns the number of changed records.
  int Execute(const QString& statement, const QVariantList& values = {});

 private:
  friend class TDatabaseDataSet;

  template <typename Work>
  auto Lending(const TWait& wait, Work work) {
    if (!NeedsWorker()) return work(*this);
    const std::shared_ptr<TDatabaseConnection> borrower = Lend();
    auto result = AwaitWorker(wait, [borrower, work]() mutable {
      borrower->MoveToThread(QThread::currentThread());
      const base::ScopeGuard release([&] { borrower->MoveToThread(nullptr); });
      return work(*borrower);
    });
    TakeOver(*borrower);
    MoveToThread(QThread::currentThread());
    return result.get();
  }
  std::shared_ptr<TDatabaseConnection> Lend();
  // Takes the open database from `other`, which is closed afterwards.
  void TakeOver(TDatabaseConnection& other);
  // Moves the database to another thread, like QObject::moveToThread. After moving it to null, any
  // thread can take it.
  void MoveToThread(QThread* thread);

  // The data for connecting, which is available after the user has agreed.
  struct TTarget {
    TConnectionString Keys;
    std::unique_ptr<TBackend> Backend;
    TLogin Login;
  };
  TTarget PrepareConnecting();
  // Returns the login to use, or std::nullopt if the user refuses the connection.
  std::optional<TLogin> AskUser(const TTarget& target) const;
  void Connect();
  void Disconnect();
  // Runs `work` and removes passwords from the texts of its exceptions.
  void HidingPasswords(const std::function<void()>& work);
  // Opens the database if needed and calls `work` with it. Removes passwords from exceptions.
  void WithDatabase(const std::function<void(QSqlDatabase&)>& work);
  // Calls `work`, which executes the statement, after checking that this connection may run it.
  // Limits its time, and removes passwords from exceptions.
  void Run(const QString& statement, const std::function<void(QSqlDatabase&)>& work);
  QString WithoutPasswords(QString message) const;

  const TMode FMode;
  // The name under which Qt Sql knows the connection.
  QString FName;
  QString FConnectionString;
  QString FPassword;
  bool FIsRefused = false;
  std::unique_ptr<TBackend> FBackend;
  QSqlDriver* FDriver = nullptr;  // valid while it is connected
  base::ObserverList<TSqlDataSet> FDataSets;
};

}  // namespace orv
