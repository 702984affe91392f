// Workbooks, Access files and folders of CSV files. Each file is copied into SQLite in memory, and
// again when it has changed.
#include <libintl.h>

#include <QDateTime>
#include <QDir>
#include <map>

#include "base/scope_guard.h"
#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "model/document/database/file_query.h"
#include "model/document/database/query_functions.h"
#include "model/document/database/sqlite_backend.h"
#include "model/document/table_files/readers.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

using TReader = TFileTables (*)(const QString&);

// Chooses the reader by the file's content: users rename files, and connection strings outlive a
// change of format.
TReader WorkbookReader(const QString& fileName) {
  QFile file(fileName);
  if (!file.open(QIODevice::ReadOnly)) throw EDataSetError(fileName + ": " + file.errorString());
  return file.read(2) == "PK" ? ReadXmlWorkbook : ReadBinaryWorkbook;
}

class TFileBackend : public TSqliteBackend {
 public:
  using TSqliteBackend::TSqliteBackend;

  // Of a folder, only the text files that the query names, since it may hold any number of large
  // ones.
  QStringList FilesOf(const QString& query) const override {
    if (!IsFolder()) return {FPath};
    QStringList names = TextFiles();
    for (const auto& [fileName, copy] : FCopies) names += copy.Tables.keys();
    names.removeDuplicates();
    QStringList files;
    for (const QString& name : names) {
      const auto isNamed = [&](QChar quote) {
        return query.contains(quote + name, Qt::CaseInsensitive);
      };
      if (std::ranges::any_of(QStringView(u"[\"`"), isNamed)) files += QDir(FPath).filePath(name);
    }
    return files;
  }

  void Configure(QSqlDatabase& database, const TLogin&) override {
    if (!FSettings.ReadOnly) {
      throw EDataSetError(Tr("Workbooks, text files and Access files can only be read"));
    }
    if (IsFolder() && !QFileInfo(FPath).isDir()) {
      throw EDataSetError(
          QString::asprintf(gettext("The folder '%s' was not found"), qUtf8Printable(FPath)));
    }
    database.setDatabaseName(u":memory:"_s);
  }

  void AfterOpen(const QSqlDatabase& database) override {
    TSqliteBackend::AfterOpen(database);
    AddTextOrders(database);
    AddQueryFunctions(database);
    SetQueryOnly(database, true);
    if (!IsFolder()) Refresh(database, FPath);
  }

  QString Translated(const QString& query) const override {
    TTableOrders tables;
    for (const auto& [fileName, copy] : FCopies)
      for (const auto [name, columns] : copy.Tables.asKeyValueRange())
        if (query.contains(name, Qt::CaseInsensitive)) tables[name] = columns;
    return SqliteQuery(query, tables);
  }

  // A calculation can also return a text of the file, such as the price 1.250 in German.
  bool HasDecimalTexts() const override { return false; }

  void RefineFields(const QSqlQuery& query, std::vector<TFieldDef>& fields) const override {
    TSqliteBackend::RefineFields(query, fields);
    for (TFieldDef& field : fields) field.Name = OriginalName(field.Name);
  }

  void Run(QSqlDatabase& database, const QString& statement,
           const std::function<void()>& work) override {
    for (const QString& fileName : FilesOf(statement)) Refresh(database, fileName);
    TSqliteBackend::Run(database, statement, work);
  }

  QStringList TableNames(QSqlDatabase& database, bool) override {
    return IsFolder() ? TextFiles() : TSqliteBackend::TableNames(database, false);
  }

 private:
  struct TCopy {
    std::pair<qint64, QDateTime> Stamp;
    TTableOrders Tables;
  };

  static void SetQueryOnly(const QSqlDatabase& database, bool value) {
    QSqlQuery(u"PRAGMA query_only = %1"_s.arg(int{value}), database);
  }

  bool IsFolder() const { return FProperties.startsWith(u"text", Qt::CaseInsensitive); }
  QStringList TextFiles() const {
    return QDir(FPath).entryList({u"*.csv"_s, u"*.txt"_s, u"*.tab"_s, u"*.tsv"_s}, QDir::Files);
  }

  TFileTables Read(const QString& fileName) const {
    if (IsFolder()) return ReadCsvFile(fileName);
    const bool isWorkbook = FProperties.startsWith(u"Excel", Qt::CaseInsensitive);
    return isWorkbook ? WorkbookReader(fileName)(fileName) : ReadAccessFile(fileName);
  }

  void Refresh(QSqlDatabase database, const QString& fileName) {
    RequireRegularFile(fileName);
    const QFileInfo info(fileName);
    TCopy copy{.Stamp = {info.size(), info.metadataChangeTime()}};
    if (FCopies[fileName].Stamp == copy.Stamp) return;
    TFileTables tables = Read(fileName);

    SetQueryOnly(database, false);
    database.transaction();
    base::ScopeGuard protect([&] { SetQueryOnly(database, true); });
    base::ScopeGuard rollBack([&] { database.rollback(); });
    const bool hasNames =
        TConnectionString(FProperties).Value(u"HDR").compare(u"No", Qt::CaseInsensitive) != 0;
    for (const QString& name : FCopies[fileName].Tables.keys()) DropTable(database, name);
    for (TFileTable& table : tables) {
      const QString name = table.Name;
      copy.Tables[name] = CopyTable(database, std::move(table), hasNames);
    }
    database.commit();
    rollBack.Dismiss();
    FCopies[fileName] = std::move(copy);
  }

  const QString FPath = FSettings.Keys.Value(u"Data Source");
  const QString FProperties = FSettings.Keys.Value(u"Extended Properties").trimmed();
  std::map<QString, TCopy> FCopies;
};

}  // namespace

std::unique_ptr<TBackend> MakeFileBackend(TBackendSettings settings) {
  return std::make_unique<TFileBackend>(std::move(settings));
}

}  // namespace orv
