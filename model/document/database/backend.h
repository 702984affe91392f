// The base class for the differences between kinds of databases, which TDatabaseConnection uses.
// All functions throw EDataSetError.
#pragma once

#include <QSqlDatabase>
#include <QSqlQuery>
#include <chrono>
#include <memory>

#include "container/datasets/record_table.h"
#include "model/document/database/connection_string.h"
#include "model/document/database/login.h"

namespace orv {

struct TBackendSettings {
  TConnectionString Keys;
  bool ReadOnly = true;

  // The time limit for connecting: the key "Connect Timeout", or its default.
  std::chrono::seconds ConnectTimeout() const;
  // The time limit for a statement: the key "Command Timeout", or its default.
  std::chrono::seconds CommandTimeout() const;
};

class TBackend {
 public:
  explicit TBackend(TBackendSettings settings) : FSettings(std::move(settings)) {}
  virtual ~TBackend() = default;

  virtual QString QtDriver() const = 0;
  // Returns false for databases in files, which do not require a login.
  virtual bool HasLogin() const { return true; }
  // The server and the database to which the driver will connect, to be shown to the user.
  virtual TDatabasePlace Place() const { return {}; }
  // The files that the query reads; none for a server.
  virtual QStringList FilesOf(const QString& /*query*/) const { return {}; }
  // Gives the closed database its name, its options and the login.
  virtual void Configure(QSqlDatabase& database, const TLogin& login) = 0;
  virtual void AfterOpen(const QSqlDatabase&) {}
  // The user's query in the SQL that the driver understands.
  virtual QString Translated(const QString& query) const { return query; }
  // Whether the driver returns decimal numbers as texts.
  virtual bool HasDecimalTexts() const { return true; }

  // Runs `work`, which executes the statement, within the time limit. On a read-only connection the
  // database is kept from changing.
  virtual void Run(QSqlDatabase& database, const QString& statement,
                   const std::function<void()>& work) = 0;
  // Corrects the field types that the driver reported for a query that has run.
  virtual void RefineFields(const QSqlQuery&, std::vector<TFieldDef>&) const {}

  virtual QStringList TableNames(QSqlDatabase& database, bool systemTables);
  virtual std::pair<QChar, QChar> NameDelimiters(const QSqlDatabase& database) const;

 protected:
  const TBackendSettings FSettings;
};

std::unique_ptr<TBackend> MakeSqliteBackend(TBackendSettings settings);
std::unique_ptr<TBackend> MakeFileBackend(TBackendSettings settings);
std::unique_ptr<TBackend> MakePostgresBackend(TBackendSettings settings);
std::unique_ptr<TBackend> MakeMariaDbBackend(TBackendSettings settings);
std::unique_ptr<TBackend> MakeOdbcBackend(TBackendSettings settings);
std::unique_ptr<TBackend> MakeSqlServerBackend(TBackendSettings settings);

// Throws EDataSetError unless it is a regular file: reading a device or a pipe could block for
// ever.
void RequireRegularFile(const QString& fileName);
[[noreturn]] void ThrowTimeout();

}  // namespace orv
