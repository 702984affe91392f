#include "preview/registration.h"

#include <QCoreApplication>
#include <QDir>
#include <QProcess>
#include <QRegularExpression>
#include <QSaveFile>
#include <QStandardPaths>

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// Paths of the installed files below a data folder. In the program's resources, the files have the
// same names without a folder.
constexpr const char* kFiles[] = {"mime/packages/orvpreview.xml",
                                  "thumbnailers/orvpreview.thumbnailer",
                                  "applications/orvpreview.desktop"};

QDir DataFolder(bool forUser) {
  // The first folder is that of the user. The system's folders follow in the order of their
  // priority.
  return QStandardPaths::standardLocations(QStandardPaths::GenericDataLocation).at(forUser ? 0 : 1);
}

// Returns the program's path as an argument for the "Exec" line of a .desktop file. Backslashes are
// doubled twice, because they are unescaped twice.
QByteArray QuotedProgram() {
  QString path = QCoreApplication::applicationDirPath() + u"/orvpreview"_s;
  path.replace(QRegularExpression(uR"((["`$\\]))"_s), uR"(\\1)"_s);
  return '"' + path.replace(u'\\', uR"(\\)"_s).replace(u'%', u"%%"_s).toUtf8() + '"';
}

bool Write(const QFileInfo& target) {
  QFile source(u":/preview/"_s + target.fileName());
  QSaveFile file(target.filePath());
  return QDir().mkpath(target.path()) && source.open(QIODevice::ReadOnly) &&
         file.open(QIODevice::WriteOnly) &&
         file.write(source.readAll().replace("@PROGRAM@", QuotedProgram())) > 0 && file.commit();
}

bool Remove(const QFileInfo& target) {
  return !target.exists() || QFile::remove(target.filePath());
}

bool UpdateRegistry(bool install, const QDir& folder) {
  bool isDone = true;
  for (const char* const name : kFiles)
    isDone &= (install ? Write : Remove)(QFileInfo(folder, QString::fromLatin1(name)));
  // This tool updates the cache for "Open with" menus. If it is not installed, there is no such
  // cache.
  if (folder.exists(u"applications"_s))
    QProcess::execute(u"update-desktop-database"_s, {u"-q"_s, folder.filePath(u"applications"_s)});
  if (!folder.exists(u"mime/packages"_s)) return isDone;
  return QProcess::execute(u"update-mime-database"_s, {folder.filePath(u"mime"_s)}) == 0 && isDone;
}

}  // namespace

TPreviewResult DllInstall(bool install, const QString& commandLine) {
  const QDir folder = DataFolder(commandLine.compare(u"user", Qt::CaseInsensitive) == 0);
  if (UpdateRegistry(install, folder)) return TPreviewResult::S_OK;
  if (install) UpdateRegistry(false, folder);
  return TPreviewResult::E_FAIL;
}

}  // namespace orv
