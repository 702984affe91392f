#include "model/document/database/providers.h"

#include <libintl.h>

#include <QFile>
#include <QRegularExpression>

#include "common/files/text_encoding.h"
#include "common/threads/waiter.h"
#include "container/datasets/error.h"
#include "model/document/database/backend.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

constexpr qint64 kLargestDataLink = 64 << 10;

struct TProvider {
  const char* Name;
  const char* QtDriver;
  std::unique_ptr<TBackend> (*Make)(TBackendSettings);
};

constexpr TProvider kProviders[] = {
    {"SQLite", "QSQLITE", MakeSqliteBackend},
    {"PostgreSQL", "QPSQL", MakePostgresBackend},
    {"MariaDB", "QMYSQL", MakeMariaDbBackend},
    {"MSDASQL", "QODBC", MakeOdbcBackend},
    {"SQLOLEDB", "QODBC", MakeSqlServerBackend},
    {"Microsoft.ACE.OLEDB.12.0", "QSQLITE", MakeFileBackend},
    {"Microsoft.Jet.OLEDB.4.0", "QSQLITE", MakeFileBackend},
};

QString WithoutVersion(QString name) {
  static const QRegularExpression version(uR"((\.\d+)+$)"_s);
  return name.remove(version);
}

}  // namespace

QStringList GetProviderNames() {
  QStringList names;
  for (const TProvider& provider : kProviders) {
    if (QSqlDatabase::isDriverAvailable(provider.QtDriver)) names.append(provider.Name);
  }
  return names;
}

TConnectionString ResolveDataLink(TConnectionString keys) {
  const QString fileName = keys.Value(u"FILE NAME");
  if (fileName.isEmpty()) return keys;
  const QByteArray bytes = AwaitWorker(kReadingFile, [fileName] {
                             RequireRegularFile(fileName);
                             QFile file(fileName);
                             if (!file.open(QIODevice::ReadOnly))
                               throw EDataSetError(fileName + ": " + file.errorString());
                             return file.read(kLargestDataLink);
                           }).get();
  // The connection string stands below the line "[oledb]" and comments.
  for (const QString& line : DecodeText(bytes, DetectEncoding(bytes)).split(u'\n')) {
    if (!line.startsWith(u'[') && !line.startsWith(u';')) keys.Merge(TConnectionString(line));
  }
  keys.Remove(u"FILE NAME");
  return keys;
}

std::unique_ptr<TBackend> MakeBackend(const TBackendSettings& settings) {
  QString name = settings.Keys.Value(u"Provider");
  if (name.isEmpty()) name = u"MSDASQL"_s;
  for (const TProvider& provider : kProviders) {
    if (WithoutVersion(name).compare(WithoutVersion(provider.Name), Qt::CaseInsensitive) == 0 &&
        QSqlDatabase::isDriverAvailable(provider.QtDriver))
      return provider.Make(settings);
  }
  throw EDataSetError(
      QString::asprintf(gettext("The provider '%s' is not available. These are: %s"),
                        qUtf8Printable(name), qUtf8Printable(GetProviderNames().join(u", "_s))));
}

}  // namespace orv
