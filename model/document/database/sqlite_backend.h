// The backend for SQLite files, and the base class for other files, which are copied into SQLite.
#pragma once

#include "model/document/database/backend.h"

struct sqlite3;

namespace orv {

// The library's handle of an open database.
sqlite3* SqliteHandle(const QSqlDatabase& database);

class TSqliteBackend : public TBackend {
 public:
  using TBackend::TBackend;

  QString QtDriver() const override { return QStringLiteral("QSQLITE"); }
  bool HasLogin() const override { return false; }
  QStringList FilesOf(const QString& query) const override;
  void Configure(QSqlDatabase& database, const TLogin& login) override;
  void AfterOpen(const QSqlDatabase& database) override;
  void Run(QSqlDatabase& database, const QString& statement,
           const std::function<void()>& work) override;
  QStringList TableNames(QSqlDatabase& database, bool systemTables) override;
  void RefineFields(const QSqlQuery& query, std::vector<TFieldDef>& fields) const override;
  std::pair<QChar, QChar> NameDelimiters(const QSqlDatabase&) const override { return {'[', ']'}; }
};

}  // namespace orv
