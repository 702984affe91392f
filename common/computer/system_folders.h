// The folders in which the desktop programs store their files. The programs' own folders are below
// the root folder, and those of the user are where his desktop has them.
#pragma once

#include <QStandardPaths>
#include <QString>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelSystemFolders {
 public:
  // Returns whether the paths of folders end with "/". PluginsPath never does.
  bool TrailingPathDelimiter() const { return FTrailingPathDelimiter; }
  void SetTrailingPathDelimiter(bool value) { FTrailingPathDelimiter = value; }

  // Folders of the user and, with "Common" in their names, of all users.
  QString GetAppData() const;
  QString GetPersonal() const;  // documents, which are also below ORV_ROOT if that is set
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

  // Creates a link in the user's documents to the folder below the root folder in which labels used
  // to be saved. File managers do not show the old folder, but its labels are not moved, because
  // recent files, counters and pictures refer to their complete paths. Does nothing if the user's
  // documents already contain such a folder.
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
  // Returns a folder of the user, such as the desktop, fonts or pictures. The result is empty if
  // the system has none.
  QString GetSpecialFolder(QStandardPaths::StandardLocation location) const;

 private:
  QString Adjust(const QString& folder) const;
  QString Made(const QString& folder) const;

  bool FTrailingPathDelimiter = true;
};

}  // namespace orv
