#include "model/document/datasources/file_state.h"

#include <QDateTime>
#include <QDir>

#include "common/threads/waiter.h"
#include "model/document/database/backend.h"
#include "model/document/database/providers.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

constexpr QLatin1StringView kLatestChanges{"-wal"};  // an SQLite database has this file beside it

// Returns the files that the query reads. For a folder of text files, these are only the ones that
// it names.
QStringList FilesOf(const TConnectionString& keys, const QString& sql) {
  const QString path = keys.Value(u"Data Source");
  if (QFileInfo(path).isFile()) return {path, path + kLatestChanges};
  if (!keys.Value(u"Extended Properties").trimmed().startsWith(u"text", Qt::CaseInsensitive))
    return {};
  QStringList files;
  for (const QString& name : QDir(path).entryList(QDir::Files))
    if (sql.contains(name, Qt::CaseInsensitive)) files += QDir(path).filePath(name);
  return files;
}

}  // namespace

QString StateOfFiles(const QString& connectionString, const QString& sql) {
  return AwaitWorker(kReadingFile,
                     [=] {
                       QString state;
                       for (const QString& file :
                            FilesOf(ResolveDataLink(TConnectionString(connectionString)), sql)) {
                         const QFileInfo info(file);
                         // Reading an SQLite database creates an empty "-wal" file, which does not
                         // count as a change.
                         const bool hasNone = file.endsWith(kLatestChanges) && info.size() == 0;
                         if (hasNone || !info.exists()) continue;
                         state += u"%1 %2\n"_s.arg(info.size())
                                      .arg(info.metadataChangeTime().toMSecsSinceEpoch());
                       }
                       return state;
                     })
      .get();
}

void RequireFiles(const QString& connectionString, const QString& sql) {
  if (StateOfFiles(connectionString, sql).isEmpty())
    RequireRegularFile(ResolveDataLink(TConnectionString(connectionString)).Value(u"Data Source"));
}

}  // namespace orv
