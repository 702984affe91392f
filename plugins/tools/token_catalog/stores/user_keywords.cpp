#include "plugins/tools/token_catalog/stores/user_keywords.h"

#include "base/scope_guard.h"
#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "container/datasets/sql_access.h"
#include "model/objects/markup/lexer.h"

namespace orv::keywords {
namespace {

constexpr char kConnection[] = "ACRUserTokenCatalog";
constexpr char kCreateTable[] =
    "CREATE TABLE IF NOT EXISTS UserTokenCatalog (ID INTEGER PRIMARY KEY AUTOINCREMENT, "
    "UKW_ID BIGINT, KEYWORD TEXT, ORIGIN SMALLINT, ENABLED BOOLEAN, cbModification DATETIME)";
constexpr char kCreateIndex[] =
    "CREATE UNIQUE INDEX IF NOT EXISTS KeyWord ON UserTokenCatalog (KEYWORD COLLATE NOCASE)";
constexpr char kSelect[] =
    "SELECT ID, KEYWORD, ENABLED, cbModification, UKW_ID, ORIGIN FROM UserTokenCatalog";

QSqlQuery Run(const char* statement, const QVariantList& values = {}) {
  QSqlQuery query = PrepareStatement(OpenConnection(kConnection), statement);
  for (const QVariant& value : values) query.addBindValue(value);
  Execute(query);
  return query;
}

// Executes `work` in a transaction, so that its statements take effect all together or not at all.
void InTransaction(const QString& fileName, const std::function<void()>& work) try {
  const base::ScopeGuard close([] { QSqlDatabase::removeDatabase(kConnection); });
  QSqlDatabase database = QSqlDatabase::addDatabase("QSQLITE", kConnection);
  database.setConnectOptions("QSQLITE_BUSY_TIMEOUT=1000");
  database.setDatabaseName(fileName);
  Run("BEGIN");
  work();
  Run("COMMIT");
} catch (const EDataSetError& error) {
  throw EDataSetError(fileName + ": " + error.Message());
}

bool IsOneWord(const QString& keyword) {
  bool isWhole = false;
  TzelLexer(keyword).SplitIntoWords([&](QStringView word) {
    isWhole = word == keyword;
    return false;
  });
  return isWhole;
}

}  // namespace

bool TUserKeywords::IsKeywordDatabase(const QString& fileName) try {
  bool isSound = false;
  InTransaction(fileName, [&] {
    // Views and triggers are refused, because they could execute statements from the imported file.
    if (Run("SELECT 1 FROM sqlite_master WHERE type NOT IN ('table', 'index')").next()) return;
    Run(kSelect);
    QSqlQuery check = Run("PRAGMA integrity_check");
    isSound = check.next() && check.value(0) == "ok";
  });
  return isSound;
} catch (const EDataSetError&) {
  return false;
}

void TUserKeywords::Load() {
  std::vector<TUserKeyword> records;
  InTransaction(FFileName, [&] {
    Run(kCreateTable);
    Run(kCreateIndex);
    for (QSqlQuery row = Run(kSelect); row.next();)
      records.push_back({row.value(0).toLongLong(), row.value(1).toString(), row.value(2).toBool(),
                         row.value(3).toDateTime()});
    // Only writes if there are empty keywords, because the file may be read-only for this user.
    const auto isEmpty = [](const TUserKeyword& record) { return record.Keyword.isEmpty(); };
    if (std::erase_if(records, isEmpty) > 0)
      Run("DELETE FROM UserTokenCatalog WHERE KEYWORD IS NULL OR KEYWORD = ''");
  });
  FRecords.clear();
  FIDs.clear();
  for (const TUserKeyword& record : records) Remember(record);
}

bool TUserKeywords::IsEnabled(const QString& word) const {
  const auto id = FIDs.find(word.toCaseFolded());
  return id != FIDs.end() && FRecords.at(*id).Enabled;
}

TUserKeyword TUserKeywords::Post(TUserKeyword record) {
  record.Keyword = record.Keyword.trimmed();
  if (record.Keyword.isEmpty()) throw EDataSetError(Tr("A keyword cannot be empty"));
  if (!IsOneWord(record.Keyword))
    throw EDataSetError(
        Tr("\"%1\" is not a single word. Texts are searched word by word, so it would "
           "never be found.")
            .arg(record.Keyword));
  if (const QList<qint64> ids = FIDs.values(record.Keyword.toCaseFolded());
      !ids.isEmpty() && !ids.contains(record.ID))
    throw EDataSetError(Tr("The keyword \"%1\" is in the list already.").arg(record.Keyword));

  record.Modification = QDateTime::currentDateTime();
  InTransaction(FFileName, [&] {
    if (record.ID == 0) {
      record.ID = Run("INSERT INTO UserTokenCatalog DEFAULT VALUES").lastInsertId().toLongLong();
      Run("UPDATE UserTokenCatalog SET UKW_ID = ID WHERE ID = ?", {record.ID});
    }
    const QSqlQuery update =
        Run("UPDATE UserTokenCatalog SET KEYWORD = ?, ENABLED = ?, cbModification = ? WHERE ID = ?",
            {record.Keyword, record.Enabled, record.Modification, record.ID});
    if (update.numRowsAffected() == 0)
      throw EDataSetError(Tr("The record is no longer in the database"));
  });
  Forget(record.ID);
  Remember(record);
  return record;
}

void TUserKeywords::Delete(qint64 id) {
  InTransaction(FFileName, [&] { Run("DELETE FROM UserTokenCatalog WHERE ID = ?", {id}); });
  Forget(id);
}

void TUserKeywords::Remember(const TUserKeyword& record) {
  FRecords[record.ID] = record;
  FIDs.insert(record.Keyword.toCaseFolded(), record.ID);
}

void TUserKeywords::Forget(qint64 id) {
  if (const auto node = FRecords.extract(id)) FIDs.remove(node.mapped().Keyword.toCaseFolded(), id);
}

}  // namespace orv::keywords
