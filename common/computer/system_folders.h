// The one place that tells where the desktop side keeps its files. Its own folders lie below the
// system's root folder; those of the user are where his desktop has them.
#pragma once

#include <QStandardPaths>
#include <QString>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelSystemFolders {
 public:
  // Whether folders end with a "/"; PluginsPath never does.
  bool TrailingPathDelimiter() const { return FTrailingPathDelimiter; }
  void SetTrailingPathDelimiter(bool value) { FTrailingPathDelimiter = value; }

  // Folders of the user and, with "Common" in their names, of all users.
  QString GetAppData() const;
  QString GetPersonal() const;  // documents; with ORV_ROOT, they too lie below it
  QString GetCommonAppData() const;
  QString GetCommonDocument() const;

  // These functions create their folder when it is missing. A failure shows only when a file is
  // written there.
  QString GetZelUserIniFilePath() const;
  QString GetZelCommonIniFilePath() const;
  QString GetZelUserDocPath() const;
  QString GetPluginUserIniFilePath() const;
  QString GetPluginCommonIniFilePath() const;
  QString GetVYXCommonIniFilePath() const;
  QString GetVYXWebAdminCommonIniFilePath() const;

  // Labels used to be saved below the root folder, where no file manager shows them. They stay
  // there, since lists of recent files, counters and pictures name their whole paths. So the folder
  // among the user's documents becomes a link to theirs, unless it exists already.
  void LinkToOldLabels() const;

  // The folders that these functions name may be missing.
  QString GetZelHostAppPath() const;  // folder of the running program
  QString GetPluginsPath() const;
  QString GetZelDictionaryPath() const;
  QString GetZelCommonDocumentsFolder() const;
  QString GetZelSamplePath() const;
  QString GetZelGalleryPath() const;

  QString GetCurrent() const;
  QString GetTemp() const;
  // The user's desktop, fonts, pictures and so on; empty when his system has none.
  QString GetSpecialFolder(QStandardPaths::StandardLocation location) const;

 private:
  QString Adjust(const QString& folder) const;
  QString Made(const QString& folder) const;

  bool FTrailingPathDelimiter = true;
};

}  // namespace orv
