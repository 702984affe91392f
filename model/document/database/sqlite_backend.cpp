#include "model/document/database/sqlite_backend.h"

#include <sqlite3.h>

#include <QDeadlineTimer>
#include <QFileInfo>
#include <QSqlDriver>
#include <QSqlResult>

#include "base/scope_guard.h"
#include "container/datasets/error.h"
#include "container/datasets/sql_access.h"
#include "model/document/database/file_copy.h"

namespace orv {
namespace {

constexpr int kStepsBetweenClockReads = 10'000;

// Types that Qt takes for texts, by how their declarations begin. SQLite stores texts and numbers
// alone; only the declaration tells what they mean.
constexpr std::pair<const char*, QMetaType::Type> kDeclaredTypes[] = {
    {"DATE", QMetaType::QDateTime},     {"TIMESTAMP", QMetaType::QDateTime},
    {"TIME", QMetaType::QTime},         {"BIGINT", QMetaType::LongLong},
    {"SMALLINT", QMetaType::LongLong},  {"TINYINT", QMetaType::LongLong},
    {"MEDIUMINT", QMetaType::LongLong}, {"INT", QMetaType::LongLong},
    {"DEC", QMetaType::Double},         {"DOUBLE", QMetaType::Double},
    {"FLOAT", QMetaType::Double},       {"MONEY", QMetaType::Double},
    {"CURRENCY", QMetaType::Double}};

// Opens the database again when another file has taken its place. The connection would go on
// reading the old one.
void ReopenMovedFile(QSqlDatabase& database) {
  int hasMoved = 0;
  sqlite3_file_control(SqliteHandle(database), nullptr, SQLITE_FCNTL_HAS_MOVED, &hasMoved);
  if (!hasMoved) return;
  RequireRegularFile(database.databaseName());
  database.close();
  OpenConnection(database.connectionName());
}

}  // namespace

sqlite3* SqliteHandle(const QSqlDatabase& database) {
  return *static_cast<sqlite3* const*>(database.driver()->handle().constData());
}

QStringList TSqliteBackend::FilesOf(const QString&) const {
  const QString fileName = FSettings.Keys.Value(u"Data Source");
  // This file contains the latest changes. Reading the database can leave an empty one behind.
  const QString changes = fileName + QStringLiteral("-wal");
  return QFileInfo(changes).size() > 0 ? QStringList{fileName, changes} : QStringList{fileName};
}

void TSqliteBackend::Configure(QSqlDatabase& database, const TLogin&) {
  const QString fileName = FSettings.Keys.Value(u"Data Source");
  RequireRegularFile(fileName);
  // An absolute path, so that SQLite does not take it for a URI with options.
  database.setDatabaseName(QFileInfo(fileName).absoluteFilePath());
  if (FSettings.ReadOnly) database.setConnectOptions(QStringLiteral("QSQLITE_OPEN_READONLY"));
}

void TSqliteBackend::AfterOpen(const QSqlDatabase& database) {
  // ATTACH and VACUUM INTO create files, even on a read-only connection.
  sqlite3_limit(SqliteHandle(database), SQLITE_LIMIT_ATTACHED, 0);
}

QStringList TSqliteBackend::TableNames(QSqlDatabase& database, bool systemTables) {
  ReopenMovedFile(database);
  return TBackend::TableNames(database, systemTables);
}

void TSqliteBackend::Run(QSqlDatabase& database, const QString&,
                         const std::function<void()>& work) {
  ReopenMovedFile(database);
  TSqliteBackend::AfterOpen(database);  // its limit ends when the database is closed
  sqlite3* const handle = SqliteHandle(database);
  QDeadlineTimer deadline(FSettings.CommandTimeout());
  sqlite3_progress_handler(
      handle, kStepsBetweenClockReads,
      [](void* timer) -> int { return static_cast<QDeadlineTimer*>(timer)->hasExpired(); },
      &deadline);
  const base::ScopeGuard stop([&] { sqlite3_progress_handler(handle, 0, nullptr, nullptr); });
  try {
    work();
  } catch (const EDataSetError&) {
    if (deadline.hasExpired()) ThrowTimeout();
    throw;
  }
}

void TSqliteBackend::RefineFields(const QSqlQuery& query, std::vector<TFieldDef>& fields) const {
  auto* const statement = *static_cast<sqlite3_stmt* const*>(query.result()->handle().constData());
  for (int i = 0; i < std::ssize(fields); ++i) {
    if (fields[i].Type.id() != QMetaType::QString) continue;
    const char* const declared = sqlite3_column_decltype(statement, i);
    fields[i].TextOrder = TextOrderOf(declared);
    const auto known = std::ranges::find_if(kDeclaredTypes, [&](const auto& type) {
      return qstrnicmp(declared, type.first, qstrlen(type.first)) == 0;
    });
    if (known != std::end(kDeclaredTypes)) fields[i].Type = QMetaType(known->second);
  }
}

std::unique_ptr<TBackend> MakeSqliteBackend(TBackendSettings settings) {
  return std::make_unique<TSqliteBackend>(std::move(settings));
}

}  // namespace orv
