// The names of the files in one folder, oldest first, kept up to date. For the user interface's
// thread.
#pragma once

#include <QLabel>
#include <QPointer>
#include <QRegularExpression>
#include <QTimer>

#include "packages/aux/core/file_list/directory_notifier.h"
#include "zelcore09_export.h"

namespace orv {

class ZELCORE09_EXPORT TqvDirWatch {
 public:
  using TOnNotifyEvent = std::function<void(TWatchAction action, const QString& fileName)>;
  using TOnStatusChangeNotifyEvent = std::function<void(bool enabled, int numberOfFiles)>;

  TqvDirWatch();
  ~TqvDirWatch();

  bool Enabled() const { return FDirWatch.Running(); }
  // Enabling reads the folder, if that exists.
  void SetEnabled(bool value);

  const QString& Directory() const { return FDirectory; }
  // Sets the folder. If the watch is running, it continues with the new folder.
  void SetDirectory(const QString& value);
  // The folder with a "/" at its end.
  QString DirectoryPath() const;

  // The mask of the watched names, such as "*.txt", in any letter case. An empty mask and "*.*"
  // match every name.
  const QString& FileFilter() const { return FFileFilter; }
  void SetFileFilter(const QString& value);

  // Also reads the folder every SurvInterval milliseconds, for network folders that report nothing.
  bool ForceUseTimer() const { return FForceUseTimer; }
  void SetForceUseTimer(bool value);
  int SurvInterval() const { return FTimer.interval(); }
  void SetSurvInterval(int value) { FTimer.setInterval(value); }

  // Reads the list from the folder again.
  void FirstDirRead();

  QStringList FileList;
  // Labels for the number of files and the folder. Both can be null.
  QPointer<QLabel> NbOfFileComponent;
  QPointer<QLabel> ShowDirectoryComponent;

  TOnNotifyEvent OnNotify;
  TOnStatusChangeNotifyEvent OnStatusChange;
  // Called when the folder cannot be watched, or can no longer be watched.
  std::function<void(const QString& message)> OnError;

 private:
  void FileChanged(TWatchAction action, const QString& fileName);
  void Poll();
  void UpdateDisplay();

  TDirectoryNotifier FDirWatch;
  QTimer FTimer;
  QString FDirectory;
  QString FFileFilter;
  QRegularExpression FMask;
  bool FForceUseTimer = false;
};

}  // namespace orv
