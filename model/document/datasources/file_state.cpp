#include "model/document/datasources/file_state.h"

#include <QDateTime>
#include <QFileInfo>

#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "container/datasets/error.h"
#include "model/document/database/backend.h"
#include "model/document/database/providers.h"

namespace orv {

using namespace Qt::StringLiterals;

QString StateOfFiles(const QString& connectionString, const QString& sql) {
  const auto readState = [=] {
    const auto backend = MakeBackend({ResolveDataLink(TConnectionString(connectionString))});
    QString state;
    for (const QString& file : backend->FilesOf(sql)) {
      const QFileInfo info(file);
      if (!info.exists()) return QString();
      state += u"%1 %2\n"_s.arg(info.size()).arg(info.metadataChangeTime().toMSecsSinceEpoch());
    }
    return state;
  };
  return AwaitWorker(kReadingFile, readState).get();
}

void RequireFiles(const QString& connectionString, const QString& sql) {
  if (!StateOfFiles(connectionString, sql).isEmpty()) return;
  const QString source = ResolveDataLink(TConnectionString(connectionString)).Value(u"Data Source");
  if (QFileInfo(source).isDir())
    throw EDataSetError(QString::asprintf(gettext("The text files of the query are not in '%s'"),
                                          qUtf8Printable(source)));
  RequireRegularFile(source);
}

}  // namespace orv
