// A connection to the database that a connection string names (see providers.h). It needs no
// document. Its methods throw EDataSetError, whose text never holds a password, and give up on a
// silent server after a time limit. For the thread that opened it.
//
//   TDatabaseConnection connection(TDatabaseConnection::TMode::ReadWrite);
//   connection.SetConnectionString("Provider=SQLite;Data Source=/data/labels.db");
//   connection.Execute("DELETE FROM labels WHERE name = ?", {name});
#pragma once

#include <QStringList>
#include <QVariant>
#include <memory>

#include "base/observer_list.h"
#include "model/document/database/login.h"

class QSqlDatabase;

namespace orv {

class TBackend;
class TDataSet;

class ZELOBJECTSDB_EXPORT TDatabaseConnection {
 public:
  // A read-only connection runs single queries and nothing else.
  enum class TMode { ReadOnly, ReadWrite };

  explicit TDatabaseConnection(TMode mode = TMode::ReadOnly);
  TDatabaseConnection(const TDatabaseConnection&) = delete;
  TDatabaseConnection& operator=(const TDatabaseConnection&) = delete;
  ~TDatabaseConnection();

  const QString& ConnectionString() const { return FConnectionString; }
  // Another one closes the connection.
  void SetConnectionString(const QString& value);

  // Whether Open asks the login handler, for databases that have logins.
  bool LoginPrompt = false;
  // Where its user or password is empty, that of the connection string counts.
  TLogin Login;

  // Whatever needs the database opens it too.
  void Open();
  // Closes its datasets first.
  void Close();
  bool Connected() const { return FBackend != nullptr; }

  // Views among them.
  QStringList TableNames(bool systemTables = false);
  QStringList FieldNames(const QString& table);
  // The characters before and behind a name in SQL.
  std::pair<QChar, QChar> NameDelimiters();
  // A name from TableNames or FieldNames as it may stand in SQL, whatever it holds.
  QString QuotedName(const QString& name);

  // Binds the values to the statement's "?" in their order. Gives the number of changed records.
  int Execute(const QString& statement, const QVariantList& values = {});

 private:
  friend class TDatabaseDataSet;

  void Connect();
  void Disconnect();
  // Opens the connection and keeps passwords out of what `work` throws.
  void WithDatabase(const std::function<void(QSqlDatabase&)>& work);
  // The same for `work` that executes the statement, with the checks and limits for that.
  void Run(const QString& statement, const std::function<void(QSqlDatabase&)>& work);
  QString WithoutPasswords(QString message) const;

  const TMode FMode;
  // Under which Qt Sql knows the connection.
  const QString FName;
  QString FConnectionString;
  QString FPassword;
  std::unique_ptr<TBackend> FBackend;
  base::ObserverList<TDataSet> FDataSets;
};

}  // namespace orv
