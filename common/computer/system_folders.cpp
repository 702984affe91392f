#include "common/computer/system_folders.h"

#include <QCoreApplication>
#include <QDir>

#include "base/root_folder.h"
#include "common/files/host_path.h"

using namespace Qt::StringLiterals;

namespace orv {
namespace {

QString BelowRoot(const char* folder) {
  return FromHostPath(base::RootFolder() / folder);
}

QString Join(const QString& folder, const QString& name) {
  return QDir(folder).filePath(name);
}

}  // namespace

QString TzelSystemFolders::Adjust(const QString& folder) const {
  if (folder.isEmpty()) return folder;
  QString adjusted = folder;
  while (adjusted.size() > 1 && adjusted.endsWith('/')) adjusted.chop(1);
  return FTrailingPathDelimiter && adjusted != u"/"_s ? adjusted + '/' : adjusted;
}

QString TzelSystemFolders::Made(const QString& folder) const {
  QDir().mkpath(folder);
  return Adjust(folder);
}

QString TzelSystemFolders::GetAppData() const {
  return Adjust(BelowRoot("user/settings"));
}
QString TzelSystemFolders::GetPersonal() const {
  return qEnvironmentVariableIsEmpty("ORV_ROOT")
             ? GetSpecialFolder(QStandardPaths::DocumentsLocation)
             : Adjust(BelowRoot("user/documents"));
}
QString TzelSystemFolders::GetCommonAppData() const {
  return Adjust(BelowRoot("common/settings"));
}
QString TzelSystemFolders::GetCommonDocument() const {
  return Adjust(BelowRoot("common/documents"));
}

QString TzelSystemFolders::GetZelUserIniFilePath() const {
  return Made(Join(GetAppData(), u"orv/zel"_s));
}
QString TzelSystemFolders::GetZelCommonIniFilePath() const {
  return Made(Join(GetCommonAppData(), u"orv/zel"_s));
}
QString TzelSystemFolders::GetZelUserDocPath() const {
  return Made(Join(GetPersonal(), u"orv/zel"_s));
}
void TzelSystemFolders::LinkToOldLabels() const {
  const QString old = BelowRoot("user/documents/orv/zel");
  const QString folder = Join(GetPersonal(), u"orv/zel"_s);
  if (QFileInfo::exists(folder) || QDir(old).isEmpty()) return;
  QDir().mkpath(QFileInfo(folder).path());
  QFile::link(old, folder);
}
QString TzelSystemFolders::GetPluginUserIniFilePath() const {
  return Made(Join(GetZelUserIniFilePath(), u"plugins"_s));
}
QString TzelSystemFolders::GetPluginCommonIniFilePath() const {
  return Made(Join(GetZelCommonIniFilePath(), u"plugins"_s));
}
QString TzelSystemFolders::GetVYXCommonIniFilePath() const {
  return Made(Join(GetCommonAppData(), u"orv/VYX"_s));
}
QString TzelSystemFolders::GetVYXWebAdminCommonIniFilePath() const {
  return Made(Join(GetCommonAppData(), u"orv/VYXWebAdmin"_s));
}

QString TzelSystemFolders::GetZelHostAppPath() const {
  return Adjust(QCoreApplication::applicationDirPath());
}
QString TzelSystemFolders::GetPluginsPath() const {
  return Join(GetZelHostAppPath(), u"plugins"_s);
}
QString TzelSystemFolders::GetZelDictionaryPath() const {
  return Adjust(Join(GetZelCommonIniFilePath(), u"Dictionaries"_s));
}
QString TzelSystemFolders::GetZelCommonDocumentsFolder() const {
  return Adjust(Join(GetCommonDocument(), u"orv/zel"_s));
}
QString TzelSystemFolders::GetZelSamplePath() const {
  return Adjust(Join(GetZelCommonDocumentsFolder(), u"Samples"_s));
}
QString TzelSystemFolders::GetZelGalleryPath() const {
  return Adjust(Join(GetZelCommonDocumentsFolder(), u"Gallery"_s));
}

QString TzelSystemFolders::GetCurrent() const {
  return Adjust(QDir::currentPath());
}

QString TzelSystemFolders::GetTemp() const {
  for (const char* const name : {"TMP", "TEMP"}) {
    if (qEnvironmentVariableIsSet(name)) return Adjust(qEnvironmentVariable(name));
  }
  return Adjust(QDir::tempPath());
}

QString TzelSystemFolders::GetSpecialFolder(QStandardPaths::StandardLocation location) const {
  return Adjust(QStandardPaths::writableLocation(location));
}

}  // namespace orv
